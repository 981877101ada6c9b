#include "engine/draw/Kit.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>

namespace {

struct Unref {
    void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
};

std::string_view Between(std::string_view text, std::string_view before, std::string_view after) {
    const std::size_t begin = text.find(before);
    if (begin == text.npos) {
        return {};
    }
    text.remove_prefix(begin + before.size());
    return text.substr(0, text.find(after));
}

// "nine-slice: 7 left, 8 right, 6 top, 7 bottom" or "nine-slice: 32 on every side", in a comment of the
// picture.
bool ReadBorders(std::string_view svg, Insets& borders) {
    std::vector<float> numbers;
    std::string_view note = Between(svg, "nine-slice: ", "\n");
    note = note.substr(0, note.find_first_of(";("));
    for (const std::string_view word : Split(note, ' ')) {
        if (const std::optional<float> number = ToNumber<float>(word)) {
            numbers.push_back(*number);
        }
    }
    if (numbers.size() == 1) {
        numbers.resize(4, numbers[0]);
    }
    if (numbers.size() < 4) {
        return false;
    }
    borders = {numbers[0], numbers[2], numbers[1], numbers[3]};
    return true;
}

// x, y, width and height; nothing when the picture doesn't give them.
std::optional<Rect> ReadViewBox(std::string_view svg) {
    std::vector<float> box;
    for (const std::string_view word : Split(Between(svg, "viewBox=\"", "\""), ' ')) {
        box.push_back(ToNumber<float>(word).value_or(0));
    }
    return box.size() == 4 ? std::optional(Rect{box[0], box[1], box[2], box[3]}) : std::nullopt;
}

void Erase(std::string& text, std::string_view part) {
    for (std::size_t at = text.find(part); at != text.npos; at = text.find(part, at)) {
        text.erase(at, part.size());
    }
}

}  // namespace

struct Kit::File {
    std::unique_ptr<RsvgHandle, Unref> handle;
    Piece piece;  // of the whole page
    Rect page;    // in logical units
};

struct Kit::Source {
    // Finds where the group lies on the page, with a margin for its softened edge. Returns its size.
    Vec2 FindGroup(std::string_view picture);

    Piece piece;
    std::shared_ptr<const File> file;
    std::string group;  // "#head", or empty for all
    Vec2 corner;        // of the piece on the page; from the upper left, y goes down
    Bitmap made;        // instead of a file
};

Vec2 Kit::Source::FindGroup(std::string_view picture) {
    const RsvgRectangle all{0, 0, file->page.width, file->page.height};
    RsvgRectangle ink{};
    if (!rsvg_handle_get_geometry_for_layer(file->handle.get(), group.c_str(), &all, &ink, nullptr,
                                            nullptr)) {
        LogError("No group \"" + group + "\" in the picture \"" + std::string(picture) + "\"");
    }
    corner = {static_cast<float>(std::floor(ink.x)) - 1, static_cast<float>(std::floor(ink.y)) - 1};
    return {static_cast<float>(std::ceil(ink.width)) + 3, static_cast<float>(std::ceil(ink.height)) + 3};
}

Kit::Kit(const Folder& assets) : _assets(assets) {
    ReadSeasons(assets.Read("art/seasons.tsv").value_or(""));
    ReadGolden(assets.Read("art/golden.tsv").value_or(""));
}

Kit::~Kit() = default;

// A column for each set of colours, such as a town's winter, after the plain one.
void Kit::ReadSeasons(std::string_view table) {
    const std::vector<std::string_view> lines = Split(table, '\n');
    const std::vector<std::string_view> head = Split(lines.empty() ? "" : lines[0], '\t');
    for (std::size_t row = 1; row < lines.size(); ++row) {
        const std::vector<std::string_view> cells = Split(lines[row], '\t');
        for (std::size_t column = 1; column < std::min(cells.size(), head.size()); ++column) {
            _colors[std::string(head[column])].emplace(cells[0], cells[column]);
        }
    }
}

// A row for each kind of piece and colour.
void Kit::ReadGolden(std::string_view table) {
    const std::vector<std::string_view> lines = Split(table, '\n');
    for (std::size_t row = 1; row < lines.size(); ++row) {
        const std::vector<std::string_view> cells = Split(lines[row], '\t');
        if (cells.size() > 2) {
            _colors["golden-" + std::string(cells[0])].emplace(cells[1], cells[2]);
        }
    }
}

std::string Kit::Recoloured(std::string text, std::string_view piece, std::string_view colors) const {
    const std::string kind(piece.substr(0, piece.find('-')));
    const auto set = _colors.find(colors == "golden" ? "golden-" + kind : std::string(colors));
    if (set == _colors.end()) {
        return text;
    }
    for (std::size_t at = text.find('#'); at != text.npos; at = text.find('#', at + 1)) {
        const auto color = set->second.find(std::string_view(text).substr(at, 7));
        if (color != set->second.end()) {
            text.replace(at, 7, color->second);
        }
    }
    return text;
}

Color Kit::Recoloured(Color color, std::string_view colors) const {
    const auto set = _colors.find(colors);
    if (set == _colors.end()) {
        return color;
    }
    const auto found = set->second.find(ToText(color));
    return found == set->second.end() ? color : Color::Parse(found->second).value_or(color);
}

Kit::Source* Kit::Load(std::string_view name) const {
    auto known = _sources.find(name);
    if (known == _sources.end()) {
        known = _sources.emplace(name, Read(name)).first;
    }
    return known->second.get();
}

std::unique_ptr<Kit::Source> Kit::Read(std::string_view name) const {
    const std::size_t hash = std::min(name.find('#'), name.size());
    std::shared_ptr<const File> file = LoadFile(name.substr(0, hash + 1));
    if (!file) {
        return nullptr;
    }
    auto source = std::make_unique<Source>();
    source->piece = file->piece;
    source->file = file;
    source->group = name.substr(hash);
    if (!source->group.empty()) {
        const Vec2 size = source->FindGroup(name.substr(0, hash));
        const Vec2 corner = file->page.Lower() + source->corner;
        source->piece.box = {corner.x, -corner.y - size.y, size.x, size.y};
    }
    return source;
}

std::shared_ptr<const Kit::File> Kit::LoadFile(std::string_view name) const {
    std::weak_ptr<const File>& known = _files[std::string(name)];
    std::shared_ptr<const File> file = known.lock();
    if (!file) {
        known = file = ReadFile(name);
    }
    return file;
}

// A name with a # at its end means the picture's groups.
std::shared_ptr<const Kit::File> Kit::ReadFile(std::string_view name) const {
    const std::size_t hash = std::min(name.find('#'), name.size());
    const std::size_t at = std::min(name.find('@'), hash);
    const std::string_view picture = name.substr(0, at);
    std::optional<std::string> svg = _assets.Read("art/" + std::string(picture) + ".svg");
    if (!svg) {
        LogError("No picture \"" + std::string(name) + "\"");
        return nullptr;
    }
    auto file = std::make_shared<File>();
    Piece& piece = file->piece;
    piece.stretches = ReadBorders(*svg, piece.borders);
    piece.pressed = Between(*svg, "pressed: ", " ");
    const std::optional<Rect> page = ReadViewBox(*svg);
    if (at < hash) {
        *svg = Recoloured(std::move(*svg), picture, name.substr(at + 1, hash - at - 1));
    }
    if (hash < name.size()) {
        Erase(*svg, " display=\"none\"");  // parts that only some clips show are hidden in the whole picture
    }
    file->handle.reset(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg->data()), svg->size(), nullptr));
    if (!file->handle || !page) {
        LogError("The picture \"" + std::string(name) + "\" can't be read");
        return nullptr;
    }
    file->page = *page;
    piece.box = {page->x, -page->y - page->height, page->width, page->height};
    piece.stands = page->Lower() != Vec2{};
    return file;
}

std::string Kit::Add(Bitmap bitmap, Vec2 size) {
    const std::string name = "added-" + std::to_string(++_added);
    std::unique_ptr<Source>& source = _sources[name] = std::make_unique<Source>();
    source->made = std::move(bitmap);
    source->piece.box = {0, -size.y, size.x, size.y};
    return name;
}

void Kit::Remove(std::string_view name) {
    if (const auto found = _sources.find(name); found != _sources.end()) {
        _sources.erase(found);
    }
}

const Piece* Kit::Find(std::string_view name) const {
    const Source* source = Load(name);
    return source ? &source->piece : nullptr;
}

Vec2i Kit::SizeFor(std::string_view name, Vec2i wanted) const {
    const Source* source = Load(name);
    const bool made = source && !source->made.pixels.empty();
    return made ? Vec2i{source->made.width, source->made.height} : wanted;
}

Bitmap Kit::Draw(std::string_view name, int width, int height) const {
    Bitmap bitmap(width, height);
    const Source* source = Load(name);
    if (!source) {
        std::fill(bitmap.pixels.begin(), bitmap.pixels.end(), 0xFFFF00FF);  // nobody overlooks it
        return bitmap;
    }
    if (!source->made.pixels.empty()) {
        return source->made;
    }
    cairo_surface_t* surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bitmap.pixels.data()),
                                            CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* cairo = cairo_create(surface);
    cairo_scale(cairo, width / source->piece.box.width, height / source->piece.box.height);
    cairo_translate(cairo, -source->corner.x, -source->corner.y);
    RsvgHandle* const picture = source->file->handle.get();
    const RsvgRectangle page{0, 0, source->file->page.width, source->file->page.height};
    if (source->group.empty()) {
        rsvg_handle_render_document(picture, cairo, &page, nullptr);
    } else {
        rsvg_handle_render_layer(picture, cairo, source->group.c_str(), &page, nullptr);
    }
    cairo_destroy(cairo);
    cairo_surface_flush(surface);
    cairo_surface_destroy(surface);
    return bitmap;
}
