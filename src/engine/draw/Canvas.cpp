#include "engine/draw/Canvas.h"

#include "engine/core/Expect.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Kit.h"
#include "engine/draw/Letters.h"
#include "engine/draw/Pictures.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <span>
#include <string>
#include <tuple>
#include <vector>

struct Canvas::Device {
    SDL_Renderer* renderer = nullptr;
    SDL_Surface* memory = nullptr;
    Vec2i pixels{540, 960};
    float scale = 1;   // pixels for a logical unit
    bool lost = true;  // nothing of the last frame is on the screen
    bool isSoftware = false;
};

namespace {

constexpr std::int64_t artPixels = 24 << 20;  // four bytes each
constexpr std::int64_t textPixels = 8 << 20;

struct Command {
    SDL_Texture* texture;  // null for plain colours
    SDL_Rect clip;
    SDL_BlendMode blend;
    int firstVertex;  // indices count from there
    int firstIndex;
    int count;

    bool Joins(const Command& other) const {
        return texture == other.texture && blend == other.blend && clip.x == other.clip.x &&
               clip.y == other.clip.y && clip.w == other.clip.w && clip.h == other.clip.h;
    }
};

struct DrawList {
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    std::vector<Command> commands;

    void Clear() {
        vertices.clear();
        indices.clear();
        commands.clear();
    }

    bool Equals(const DrawList& other) const {
        const auto same = [](const auto& a, const auto& b) {
            return a.size() == b.size() &&
                   (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(a[0])) == 0);
        };
        return same(vertices, other.vertices) && same(indices, other.indices) &&
               commands.size() == other.commands.size() &&
               std::equal(
                   commands.begin(), commands.end(), other.commands.begin(),
                   [](const Command& a, const Command& b) { return a.Joins(b) && a.count == b.count; });
    }
};

SDL_Color ToSdl(Color color, float alpha) {
    const auto byte = [](float part) { return static_cast<Uint8>(std::clamp(part, 0.f, 1.f) * 255 + .5f); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a * alpha)};
}

}  // namespace

class Canvas::Batch final : public Brush {
public:
    Batch(const Device& device, const Kit& kit, const Letters& letters)
        : _device(device),
          _kit(kit),
          _letters(letters),
          _art(device.renderer, artPixels),
          _texts(device.renderer, textPixels),
          _pictures(kit, _art) {}

    void BeginFrame() { std::swap(list, last); }  // both keep their memory

    // Begins a list. What an atlas has thrown away is drawn anew.
    void Begin() {
        list.Clear();
        _pictures.BeginFrame();
        if (_artCleared != _art.Cleared()) {
            _pictures.Clear();
        }
        if (_textsCleared != _texts.Cleared()) {
            _lines.clear();
        }
        _artCleared = _art.Cleared();
        _textsCleared = _texts.Cleared();
    }

    // Regions drawn before may be gone; then the frame has to be made again.
    bool Spoiled() const { return _artCleared != _art.Cleared() || _textsCleared != _texts.Cleared(); }

    void Render() const {
        SDL_Renderer* renderer = _device.renderer;
        const SDL_Color clear = ToSdl(background, 1);
        SDL_RenderSetClipRect(renderer, nullptr);
        SDL_SetRenderDrawColor(renderer, clear.r, clear.g, clear.b, 255);
        SDL_RenderClear(renderer);
        SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
        for (std::size_t i = 0; i < list.commands.size(); ++i) {
            const Command& command = list.commands[i];
            const bool atEnd = i + 1 == list.commands.size();
            const int end = atEnd ? static_cast<int>(list.vertices.size()) : list.commands[i + 1].firstVertex;
            SDL_RenderSetClipRect(renderer, &command.clip);
            if (command.texture) {
                SDL_SetTextureBlendMode(command.texture, command.blend);
            }
            SDL_RenderGeometry(renderer, command.texture, list.vertices.data() + command.firstVertex,
                               end - command.firstVertex, list.indices.data() + command.firstIndex,
                               command.count);
        }
    }

    void Place(const Matrix& toScreen, Rect clip, float alpha, bool grey, bool onPixels) override {
        _grey = grey;
        const auto height = static_cast<float>(_device.pixels.y);
        // Up on the screen is down in its pixels.
        const Matrix flip{{_device.scale, 0}, {0, -_device.scale}, {0, height}};
        _toPixels = flip * toScreen;
        _onPixels = onPixels && toScreen.right.y == 0 && toScreen.up.x == 0 && toScreen.right.x > 0;
        _alpha = alpha;
        const Vec2 corner = flip * Vec2{clip.x, clip.Top()};
        _clip = {static_cast<int>(std::floor(corner.x)), static_cast<int>(std::floor(corner.y)),
                 static_cast<int>(std::ceil(clip.width * _device.scale)),
                 static_cast<int>(std::ceil(clip.height * _device.scale))};
    }

    void Picture(std::string_view name, Rect room, Look look, Color color, float degrees) override {
        look = Greyed(look);
        const Pictures::Raster* raster = _pictures.Find(name, look, PixelsOf(room.Size()), Mirrored());
        if (!raster) {
            return;
        }
        if (degrees == 0) {
            Quad(raster->region, Snapped(room, raster->size), color, look);
            return;
        }
        const Matrix upright = _toPixels;
        _toPixels = upright * Matrix::Move(room.Center()) * Matrix::Rotate(degrees);
        Quad(raster->region, Rect::Around({}, room.Size()), color, look);
        _toPixels = upright;
    }

    void Nine(std::string_view name, Rect room, Look look, Color color) override {
        look = Greyed(look);
        const Piece* piece = _kit.Find(name);
        if (!piece) {
            Picture(name, room, look, color, 0);
            return;
        }
        const Insets& edge = piece->borders;
        const Vec2 own = piece->box.Size();
        const Pictures::Raster* raster = _pictures.Find(name, look, PixelsOf(own), Mirrored());
        if (!raster) {
            return;
        }
        // Never smaller than its borders.
        room.width = std::max(room.width, edge.left + edge.right);
        const float height = std::max(room.height, edge.top + edge.bottom);
        room = Snapped({room.x, room.Top() - height, room.width, height}, {});
        const float x[] = {room.x, room.x + edge.left, room.Right() - edge.right, room.Right()};
        const float y[] = {room.Top(), room.Top() - edge.top, room.y + edge.bottom, room.y};
        const float u[] = {0, edge.left / own.x, 1 - edge.right / own.x, 1};
        const float v[] = {0, edge.top / own.y, 1 - edge.bottom / own.y, 1};
        for (int row = 0; row < 3; ++row) {
            for (int column = 0; column < 3; ++column) {
                const Rect part = Rect::Between({x[column], y[row + 1]}, {x[column + 1], y[row]});
                if (!part.Empty()) {
                    Quad(Part(raster->region, u[column], v[row], u[column + 1], v[row + 1]), part, color,
                         look);
                }
            }
        }
    }

    void Fill(Rect room, Color color) override { Quad({}, room, Faded(color), Look::Normal); }

    void Ring(Vec2 center, float radius, float width, float part, Color color) override {
        const float zoom = PixelsOf({1, 1}).x;
        if (part <= 0 || zoom <= 0) {
            return;
        }
        // So many that no corner shows.
        const int steps = std::max(4, static_cast<int>(part * 7 * std::sqrt(radius * zoom)));
        const float soft = .6f / zoom;  // the edge fades over a pixel
        const float radii[] = {radius - width / 2 - soft, radius - width / 2 + soft,
                               radius + width / 2 - soft, radius + width / 2 + soft};
        const float opacity[] = {0, 1, 1, 0};
        const int first = Begin(nullptr, Look::Normal);
        for (int step = 0; step <= steps; ++step) {
            const float angle =
                6.2831853f * std::min(part, 1.f) * static_cast<float>(step) / static_cast<float>(steps);
            for (int i = 0; i < 4; ++i) {
                const Vec2 at = center + Vec2{std::sin(angle), std::cos(angle)} * radii[i];
                Corner(at, {}, color.WithAlpha(color.a * opacity[i]));
            }
            for (int i = 0; step > 0 && i < 3; ++i) {
                const int corner = first + 4 * step + i;
                Triangles({corner - 4, corner - 3, corner, corner, corner - 3, corner + 1});
            }
        }
        if (part < 1) {
            Dot(center + Vec2{0, radius}, width, color);
            const float angle = 6.2831853f * part;
            Dot(center + Vec2{std::sin(angle), std::cos(angle)} * radius, width, color);
        }
    }

    void Line(Vec2 from, Vec2 to, float width, Color color) override {
        const Vec2 way = to - from;
        const Vec2 side = Vec2{-way.y, way.x} / std::max(way.Length(), 1e-6f) * (width / 2);
        const int first = Begin(nullptr, Look::Normal);
        for (const Vec2 corner : {from + side, to + side, to - side, from - side}) {
            Corner(corner, {}, color);
        }
        Triangles({first, first + 1, first + 2, first, first + 2, first + 3});
    }

    void Shape(std::string_view picture, std::span<const Painter::Corner> triangles, Look look) override {
        look = Greyed(look);
        Atlas::Region region;
        if (!picture.empty()) {
            const Pictures::Raster* raster = _pictures.Find(picture, look, SizeIn(picture, triangles), false);
            if (!raster) {
                return;
            }
            region = raster->region;
        }
        const int first = Begin(region.texture, look);
        for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
            for (const Painter::Corner& corner : triangles.subspan(i, 3)) {
                Corner(corner.at,
                       {::Mix(region.left, region.right, corner.part.x),
                        ::Mix(region.bottom, region.top, corner.part.y)},
                       picture.empty() ? Faded(corner.color) : corner.color);
            }
            const int corner = first + static_cast<int>(i);
            Triangles({corner, corner + 1, corner + 2});
        }
    }

    void Text(std::string_view text, Vec2 baseline, float size, Color color) override {
        Letter(text, baseline, size, 0, color);
    }

    void TextOutline(std::string_view text, Vec2 baseline, float size, float outline, Color color) override {
        Letter(text, baseline, size, outline, color);
    }

    DrawList list;
    DrawList last;  // of the frame before
    Color background{0, 0, 0};

private:
    struct TextLine {
        Atlas::Region region;
        Vec2i size;
        Vec2i start;
    };

    Color Faded(Color color) const { return _grey ? ::Greyed(color) : color; }
    Look Greyed(Look look) const { return _grey && look == Look::Normal ? Look::Grey : look; }

    Vec2 PixelsOf(Vec2 size) const {
        return {size.x * _toPixels.right.Length(), size.y * _toPixels.up.Length()};
    }

    // As many pixels as the picture would have if the shape were spread out flat.
    Vec2 SizeIn(std::string_view picture, std::span<const Painter::Corner> triangles) const {
        const Piece* piece = _kit.Find(picture);
        const Vec2 own = piece ? piece->box.Size() : Vec2{1, 1};
        const auto area = [](Vec2 a, Vec2 b, Vec2 c) {
            return std::abs((b - a).x * (c - a).y - (b - a).y * (c - a).x);
        };
        float shown = 0;
        float drawn = 0;
        for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
            const Painter::Corner* corner = &triangles[i];
            shown += area(corner[0].at, corner[1].at, corner[2].at);
            drawn += area(corner[0].part * own, corner[1].part * own, corner[2].part * own);
        }
        return drawn > 0 ? PixelsOf(own * std::sqrt(shown / drawn)) : Vec2{};
    }

    bool Upright() const { return _toPixels.right.y == 0 && _toPixels.up.x == 0; }
    bool Mirrored() const { return Upright() && _toPixels.right.x < 0; }

    // What rests on pixels moves to the next one.
    Vec2 Rested(Vec2 place) const {
        if (!_onPixels) {
            return place;
        }
        const Vec2 at = _toPixels * place;
        return place + Vec2{(std::round(at.x) - at.x) / _toPixels.right.x,
                            (std::round(at.y) - at.y) / _toPixels.up.y};
    }

    // As large as what was drawn for it, or as whole pixels: scaling takes several times as long as copying.
    Rect Snapped(Rect room, Vec2i pixels) const {
        if (!Upright()) {
            return room;
        }
        const Vec2 scale = PixelsOf({1, 1});
        const Vec2 size = pixels == Vec2i{}
                              ? Vec2{std::round(room.width * scale.x), std::round(room.height * scale.y)}
                              : Vec2{static_cast<float>(pixels.x), static_cast<float>(pixels.y)};
        if (std::abs(size.x - room.width * scale.x) > 1.01f ||
            std::abs(size.y - room.height * scale.y) > 1.01f) {
            return room;  // a raster that only stands in for the right one
        }
        const Vec2 exact{size.x / scale.x, size.y / scale.y};
        const Vec2 corner = Rested({room.x, room.Top()});
        return {corner.x, corner.y - exact.y, exact.x, exact.y};
    }

    void Letter(std::string_view text, Vec2 baseline, float size, float outline, Color color) {
        color = Faded(color);
        const float zoom = _toPixels.up.Length();
        // Steps of half a pixel: a text that grows doesn't need a new drawing for every frame.
        const float pixels = std::round(size * zoom * 2) / 2;
        if (pixels < 1) {
            return;
        }
        const TextLine& line = Find(text, pixels, outline * pixels / size);
        const float unit = size / pixels;
        const Vec2 corner = Rested(baseline) +
                            Vec2{static_cast<float>(-line.start.x), static_cast<float>(line.start.y)} * unit;
        const Vec2 extent = Vec2{static_cast<float>(line.size.x), static_cast<float>(line.size.y)} * unit;
        Quad(line.region, {corner.x, corner.y - extent.y, extent.x, extent.y}, color, Look::Normal);
    }

    const TextLine& Find(std::string_view text, float size, float outline) {
        if (const auto known = _lines.find(std::tuple(text, size, outline)); known != _lines.end()) {
            return known->second;
        }
        const Letters::Line line = _letters.Draw(text, size, outline);
        TextLine& drawn = _lines[{std::string(text), size, outline}];
        drawn = {_texts.Insert(line.bitmap), {line.bitmap.width, line.bitmap.height}, line.start};
        return drawn;
    }

    void Dot(Vec2 center, float width, Color color) {
        constexpr int corners = 12;
        const int first = Begin(nullptr, Look::Normal);
        Corner(center, {}, color);
        for (int i = 0; i < corners; ++i) {
            const float angle = 6.2831853f * static_cast<float>(i) / corners;
            Corner(center + Vec2{std::sin(angle), std::cos(angle)} * (width / 2), {}, color);
            Triangles({first, first + 1 + i, first + 1 + (i + 1) % corners});
        }
    }

    static Atlas::Region Part(const Atlas::Region& whole, float left, float top, float right, float bottom) {
        const float width = whole.right - whole.left;
        const float height = whole.bottom - whole.top;
        return {whole.texture, whole.left + width * left, whole.top + height * top,
                whole.left + width * right, whole.top + height * bottom};
    }

    void Quad(Atlas::Region region, Rect room, Color color, Look look) {
        if (!Upright()) {
            Tiles(region, room, color, look);
            return;
        }
        if (Mirrored()) {  // copied from left to right all the same, see Pictures
            std::swap(region.left, region.right);
            room = {room.Right(), room.y, -room.width, room.height};
        }
        Corners(region, room, color, look);
        if (_device.isSoftware) {  // it would cut off the fractions of the place and of the size
            for (SDL_Vertex& corner : std::span(list.vertices).last(4)) {
                corner.position = {std::round(corner.position.x), std::round(corner.position.y)};
            }
        }
    }

    // What is turned: in larger triangles SDL's software renderer miscounts and crashes.
    void Tiles(const Atlas::Region& region, Rect room, Color color, Look look) {
        constexpr float largestTile = 500;
        const Vec2 pixels = PixelsOf(room.Size());
        const float tiles = std::ceil(std::max(pixels.x, pixels.y) / largestTile);
        const Vec2 size = room.Size() / tiles;
        for (float row = 0; row < tiles; ++row) {
            for (float column = 0; column < tiles; ++column) {
                Corners(Part(region, column / tiles, row / tiles, (column + 1) / tiles, (row + 1) / tiles),
                        {room.x + size.x * column, room.Top() - size.y * (row + 1), size.x, size.y}, color,
                        look);
            }
        }
    }

    void Corners(const Atlas::Region& region, Rect room, Color color, Look look) {
        const int first = Begin(region.texture, look);
        Corner({room.x, room.Top()}, {region.left, region.top}, color);
        Corner({room.Right(), room.Top()}, {region.right, region.top}, color);
        Corner({room.Right(), room.y}, {region.right, region.bottom}, color);
        Corner({room.x, room.y}, {region.left, region.bottom}, color);
        Triangles({first, first + 1, first + 2, first, first + 2, first + 3});
    }

    // Opens a command, or goes on with the last. Returns the number of the next corner.
    int Begin(SDL_Texture* texture, Look look) {
        const Command next{texture,
                           _clip,
                           look == Look::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND,
                           static_cast<int>(list.vertices.size()),
                           static_cast<int>(list.indices.size()),
                           0};
        if (list.commands.empty() || !list.commands.back().Joins(next)) {
            list.commands.push_back(next);
        }
        return static_cast<int>(list.vertices.size()) - list.commands.back().firstVertex;
    }

    void Corner(Vec2 place, SDL_FPoint texture, Color color) {
        constexpr float steps = 64;  // in a pixel; without them whole sizes would be lost in rounding
        const Vec2 pixel = _toPixels * place * steps;
        list.vertices.push_back(
            {{std::round(pixel.x) / steps, std::round(pixel.y) / steps}, ToSdl(color, _alpha), texture});
    }

    void Triangles(std::initializer_list<int> corners) {
        list.indices.insert(list.indices.end(), corners);
        list.commands.back().count += static_cast<int>(corners.size());
    }

    const Device& _device;
    const Kit& _kit;
    const Letters& _letters;
    Atlas _art;
    Atlas _texts;
    Pictures _pictures;
    int _artCleared = 0;
    int _textsCleared = 0;
    std::map<std::tuple<std::string, float, float>, TextLine, std::less<>> _lines;

    Matrix _toPixels;
    SDL_Rect _clip{};
    float _alpha = 1;
    bool _onPixels = false;
    bool _grey = false;
};

Canvas::Canvas(SDL_Renderer* renderer, const Kit& kit, const Letters& letters)
    : _device(std::make_unique<Device>()) {
    _device->renderer = renderer;
    if (!renderer) {
        _device->memory = SDL_CreateRGBSurfaceWithFormat(0, 2048, 2048, 32, SDL_PIXELFORMAT_ARGB8888);
        _device->renderer = SDL_CreateSoftwareRenderer(_device->memory);
    }
    Expect(_device->renderer, "Nothing can be drawn on this machine.");
    SDL_RendererInfo info;
    _device->isSoftware =
        SDL_GetRendererInfo(_device->renderer, &info) == 0 && info.flags & SDL_RENDERER_SOFTWARE;
    _batch = std::make_unique<Batch>(*_device, kit, letters);
}

Canvas::~Canvas() {
    _batch.reset();
    if (_device->memory) {
        SDL_DestroyRenderer(_device->renderer);
        SDL_FreeSurface(_device->memory);
    }
}

void Canvas::Resize(Vec2i pixels, float pixelsPerUnit) {
    _device->pixels = pixels;
    _device->scale = pixelsPerUnit;
    _device->lost = true;
}

void Canvas::Lost() { _device->lost = true; }

Vec2i Canvas::Pixels() const { return _device->pixels; }

bool Canvas::Frame(Color background, const Callback<void(Brush&)>& draw) {
    static_assert(std::has_unique_object_representations_v<SDL_Color>);
    _batch->BeginFrame();
    for (int tries = 0; tries < 3; ++tries) {
        _batch->Begin();
        draw(*_batch);
        if (!_batch->Spoiled()) {
            break;
        }
    }
    if (!std::exchange(_device->lost, false) && _batch->list.Equals(_batch->last) && !drawOnTop) {
        return false;
    }
    _batch->background = background;
    Render();
    SDL_RenderPresent(_device->renderer);
    return true;
}

void Canvas::Render() const {
    _batch->Render();
    if (drawOnTop) {
        drawOnTop(*_device->renderer);
    }
}

Bitmap Canvas::Picture() const {
    Render();  // a card may have handed the pixels over to the screen
    Bitmap bitmap(_device->pixels.x, _device->pixels.y);
    const SDL_Rect all{0, 0, bitmap.width, bitmap.height};
    SDL_RenderSetClipRect(_device->renderer, nullptr);
    SDL_RenderReadPixels(_device->renderer, &all, SDL_PIXELFORMAT_ARGB8888, bitmap.pixels.data(),
                         bitmap.width * 4);
    for (std::uint32_t& pixel : bitmap.pixels) {
        pixel |= 0xFF000000;
    }
    return bitmap;
}
