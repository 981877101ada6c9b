#include "engine/draw/Letters.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Folder.h"

#include <cairo-ft.h>

#include <cmath>
#include <unordered_map>

namespace {

constexpr float fallbackSize = .88f;  // Chinese characters fill their square, letters don't

// The data and the library that a font needs. Cairo owns them, as it keeps fonts for later, even after the
// last letter.
struct FontFile {
    std::string data;
    FT_Library library = nullptr;

    explicit FontFile(std::string bytes) : data(std::move(bytes)) { FT_Init_FreeType(&library); }
    ~FontFile() { FT_Done_FreeType(library); }  // and its face
    FontFile(const FontFile&) = delete;
};

struct Font {
    FT_Face face = nullptr;
    cairo_font_face_t* cairo = nullptr;
    float size = 1;
};

struct Glyph {
    unsigned index;
    bool fallback;
    float width;  // of a letter of size 1
};

Font Open(std::optional<std::string> data, float size) {
    auto file = std::make_unique<FontFile>(std::move(data).value_or(""));
    const auto* bytes = reinterpret_cast<const FT_Byte*>(file->data.data());
    const auto length = static_cast<FT_Long>(file->data.size());
    Font font{.size = size};
    if (FT_New_Memory_Face(file->library, bytes, length, 0, &font.face) != 0) {
        LogError("A font is missing or broken: there will be no letters");
        return {.size = size};
    }
    static const cairo_user_data_key_t key{};
    font.cairo = cairo_ft_font_face_create_for_ft_face(font.face, 0);
    cairo_font_face_set_user_data(font.cairo, &key, file.release(),
                                  [](void* unused) { delete static_cast<FontFile*>(unused); });
    return font;
}

}  // namespace

struct Letters::Fonts {
    Font latin;
    Font chinese;
    mutable std::unordered_map<char32_t, Glyph> glyphs;

    const Glyph& Find(char32_t character) const {
        const auto [place, added] = glyphs.try_emplace(character);
        if (added) {
            const unsigned own = latin.face ? FT_Get_Char_Index(latin.face, character) : 0;
            const Font& font = own != 0 || !chinese.face ? latin : chinese;
            const unsigned index = own != 0 || !font.face ? own : FT_Get_Char_Index(font.face, character);
            if (index == 0 && character >= U' ') {
                LogWarning("No font has a letter for the character " +
                           std::to_string(static_cast<unsigned>(character)));
            }
            place->second = {index, &font == &chinese, 0};
            if (font.face && FT_Load_Glyph(font.face, index, FT_LOAD_NO_SCALE) == 0) {
                place->second.width = static_cast<float>(font.face->glyph->metrics.horiAdvance) * font.size /
                                      static_cast<float>(font.face->units_per_EM);
            }
        }
        return place->second;
    }
};

Letters::Letters(const Folder& assets) : _fonts(std::make_unique<Fonts>()) {
    _fonts->latin = Open(assets.Read("fonts/Dosis-ExtraBold.otf"), 1);
    _fonts->chinese = Open(assets.Read("fonts/NotoSansSC-Bold-subset.otf"), fallbackSize);
}

Letters::~Letters() {
    cairo_font_face_destroy(_fonts->latin.cairo);
    cairo_font_face_destroy(_fonts->chinese.cairo);
}

float Letters::Width(std::string_view text, float size) const {
    float width = 0;
    while (!text.empty()) {
        width += _fonts->Find(TakeCharacter(text)).width;
    }
    return width * size;
}

Letters::Line Letters::Draw(std::string_view text, float size, float outline) const {
    const int margin = static_cast<int>(std::ceil(outline)) + 2;
    const int above = static_cast<int>(std::ceil(size * 1.05f)) + margin;
    const int below = static_cast<int>(std::ceil(size * .32f)) + margin;
    Line line{Bitmap(static_cast<int>(std::ceil(Width(text, size))) + 2 * margin, above + below),
              {margin, above}};
    Bitmap& bitmap = line.bitmap;
    cairo_surface_t* surface = cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(bitmap.pixels.data()), CAIRO_FORMAT_ARGB32, bitmap.width,
        bitmap.height, bitmap.width * 4);
    cairo_t* cairo = cairo_create(surface);
    double x = margin;
    while (!text.empty()) {
        const Glyph& glyph = _fonts->Find(TakeCharacter(text));
        const Font& font = glyph.fallback ? _fonts->chinese : _fonts->latin;
        if (font.cairo) {
            cairo_set_font_face(cairo, font.cairo);
            cairo_set_font_size(cairo, size * font.size);
            const cairo_glyph_t placed{glyph.index, x, static_cast<double>(above)};
            cairo_glyph_path(cairo, &placed, 1);
        }
        x += glyph.width * size;
    }
    cairo_set_source_rgb(cairo, 1, 1, 1);
    if (outline > 0) {
        cairo_set_line_width(cairo, 2 * outline);
        cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
        cairo_stroke_preserve(cairo);
    }
    cairo_fill(cairo);
    cairo_destroy(cairo);
    cairo_surface_flush(surface);
    cairo_surface_destroy(surface);
    MakeMask(bitmap);
    return line;
}
