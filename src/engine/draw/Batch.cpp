#include "engine/draw/Batch.h"

#include "engine/draw/Kit.h"
#include "engine/draw/NineParts.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace {

constexpr std::int64_t mostPixels = 32 << 20;  // of all pictures in memory; four bytes each
constexpr Rect wholePicture{0, 0, 1, 1};

// On a circle of radius 1, clockwise from its top.
Vec2 OnCircle(float part) {
    const float angle = 2 * std::numbers::pi_v<float> * part;
    return {std::sin(angle), std::cos(angle)};
}

SDL_FPoint PlaceOn(const Raster& raster, Vec2 part) {
    return {Mix(raster.left, raster.right, part.x), Mix(raster.bottom, raster.top, part.y)};
}

}  // namespace

Batch::Batch(SDL_Renderer* renderer, const Kit& kit, const Letters& letters)
    : _kit(kit), _atlas(renderer, mostPixels), _pictures(kit, _atlas), _lines(letters, _atlas) {}

void Batch::Resize(Vec2i pixels, float scale, int border) {
    // In logical units y grows upwards, in pixels downwards.
    screen = {{scale, 0}, {0, -scale}, {static_cast<float>(border), static_cast<float>(pixels.y)}};
    _all = {0, 0, pixels.x, pixels.y};
}

void Batch::Begin(Color background) {
    std::swap(quads, last);  // both keep their memory
    quads.clear();
    _atlas.BeginFrame();
    _pictures.BeginFrame();
    if (std::exchange(_forgotten, _atlas.Forgotten()) != _atlas.Forgotten()) {
        _pictures.Clean();
        _lines.Clean();
    }
    _toPixels = {};
    _clip = _all;
    _alpha = 1;
    _grey = _onPixels = false;
    Fill({0, 0, static_cast<float>(_all.w), static_cast<float>(_all.h)}, background);
}

void Batch::Place(const Matrix& toScreen, Rect clip, float alpha, bool grey, bool onPixels) {
    _toPixels = screen * toScreen;
    _onPixels = onPixels && toScreen.right.y == 0 && toScreen.up.x == 0 && toScreen.right.x > 0;
    _alpha = alpha;
    _grey = grey;
    const Rect room = Bounds(screen, clip);
    _clip = {static_cast<int>(std::floor(room.x)), static_cast<int>(std::floor(room.y)),
             static_cast<int>(std::ceil(room.width)), static_cast<int>(std::ceil(room.height))};
}

// Calls `draw` with its 0, 0 at the center, and turned. Turned things don't rest on whole pixels.
template<class F>
void Batch::Turned(Vec2 center, float degrees, const F& draw) {
    const Matrix upright = _toPixels;
    const bool onPixels = std::exchange(_onPixels, false);
    _toPixels = upright * Matrix::Move(center) * Matrix::Rotate(degrees);
    draw();
    _toPixels = upright;
    _onPixels = onPixels;
}

void Batch::Picture(std::string_view name, Rect room, Look look, Color color, float degrees) {
    const Raster* raster = Find(name, look, PixelsOf(room.Size()));
    if (!raster) {
        return;
    }
    if (degrees == 0) {
        Add(raster, wholePicture, Snapped(room, raster->size), color, look);
    } else {
        Turned(room.Center(), degrees,
               [&] { Add(raster, wholePicture, Rect::Around({}, room.Size()), color, look); });
    }
}

void Batch::Nine(std::string_view name, Rect room, Look look, Color color) {
    const Piece* piece = _kit.Find(name);
    if (!piece) {
        Picture(name, room, look, color, 0);
        return;
    }
    const Raster* raster = Find(name, look, PixelsOf(piece->box.Size()));
    if (!raster) {
        return;
    }
    for (const NinePart& one : NinePartsOf(*piece, Snapped(RoomForBorders(*piece, room), {}))) {
        if (!one.room.Empty()) {
            Add(raster, one.part, one.room, color, look);
        }
    }
}

void Batch::Fill(Rect room, Color color) { Add(nullptr, {}, room, Faded(color), Look::Normal); }

void Batch::Ring(Vec2 center, float radius, float width, float part, Color color) {
    const float zoom = PixelsOf({1, 1}).x;
    if (part <= 0 || zoom <= 0) {
        return;
    }
    // Enough steps that no corner shows.
    const int steps = std::max(4, static_cast<int>(part * 7 * std::sqrt(radius * zoom)));
    const float soft = .6f / zoom;  // the edge fades over a pixel
    const float radii[] = {radius - width / 2 - soft, radius - width / 2 + soft, radius + width / 2 - soft,
                           radius + width / 2 + soft};
    const float opacity[] = {0, 1, 1, 0};
    SDL_Vertex before[4];
    for (int step = 0; step <= steps; ++step) {
        const Vec2 way = OnCircle(std::min(part, 1.f) * static_cast<float>(step) / static_cast<float>(steps));
        SDL_Vertex now[4];
        for (int i = 0; i < 4; ++i) {
            now[i] = Corner(center + way * radii[i], color.WithAlpha(color.a * opacity[i]));
        }
        for (int i = 0; step > 0 && i < 3; ++i) {
            Add(nullptr, {before[i], before[i + 1], now[i + 1], now[i]});
        }
        std::ranges::copy(now, before);
    }
    if (part < 1) {  // its ends are round
        Dot(center + Vec2{0, radius}, width, color);
        Dot(center + OnCircle(part) * radius, width, color);
    }
}

void Batch::Dot(Vec2 center, float width, Color color) {
    constexpr int corners = 12;
    const auto corner = [&](int i) {
        return Corner(center + OnCircle(static_cast<float>(i) / corners) * (width / 2), color);
    };
    const SDL_Vertex middle = Corner(center, color);
    for (int i = 0; i < corners; i += 2) {
        Add(nullptr, {middle, corner(i), corner(i + 1), corner(i + 2)});
    }
}

void Batch::Line(Vec2 from, Vec2 to, float width, Color color) {
    const Vec2 way = to - from;
    const Vec2 side = Vec2{-way.y, way.x} / std::max(way.Length(), 1e-6f) * (width / 2);
    Add(nullptr, {Corner(from + side, color), Corner(to + side, color), Corner(to - side, color),
                  Corner(from - side, color)});
}

void Batch::Shape(std::string_view picture, std::span<const Painter::Corner> triangles, Look look) {
    const Raster* raster = picture.empty() ? nullptr : Find(picture, look, PixelsOf(picture, triangles));
    if (!picture.empty() && !raster) {
        return;
    }
    const auto placed = [&](const Painter::Corner& one) {
        return raster ? Corner(one.at, one.color, look, PlaceOn(*raster, Max({}, Min({1, 1}, one.part))))
                      : Corner(one.at, Faded(one.color), look);
    };
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const SDL_Vertex end = placed(triangles[i + 2]);
        Add(raster, {placed(triangles[i]), placed(triangles[i + 1]), end, end});
    }
}

void Batch::Text(std::string_view text, Vec2 baseline, float size, Color color, float degrees) {
    TextOutline(text, baseline, size, 0, color, degrees);
}

void Batch::TextOutline(std::string_view text, Vec2 baseline, float size, float outline, Color color,
                        float degrees) {
    if (degrees == 0) {
        Letter(text, baseline, size, outline, color);
    } else {
        Turned(baseline, degrees, [&] { Letter(text, {}, size, outline, color); });
    }
}

// Letters are drawn anew for each size at which they are seen, so that text stays sharp, even when the window
// is resized.
void Batch::Letter(std::string_view text, Vec2 baseline, float size, float outline, Color color) {
    const float zoom = _toPixels.up.Length();
    // Steps of half a pixel: a text that grows doesn't need a new drawing for every frame.
    const float pixels = std::round(size * zoom * 2) / 2;
    if (pixels < 1) {
        return;
    }
    const TextLines::Line& line = _lines.Find(text, pixels, outline * pixels / size);
    const Vec2i extent = line.raster->size;
    const float unit = size / pixels;
    const Vec2 corner =
        Rested(baseline) + Vec2{static_cast<float>(-line.start.x), static_cast<float>(line.start.y)} * unit;
    const float height = static_cast<float>(extent.y) * unit;
    Add(line.raster.get(), wholePicture,
        {corner.x, corner.y - height, static_cast<float>(extent.x) * unit, height}, Faded(color),
        Look::Normal);
}

const Raster* Batch::Find(std::string_view name, Look look, Vec2 pixels) {
    const Look drawn = look == Look::Add ? Look::Normal : look;
    return _pictures.Find(name, _grey && look == Look::Normal ? Look::Grey : drawn, pixels);
}

Vec2 Batch::PixelsOf(Vec2 size) const {
    return {size.x * _toPixels.right.Length(), size.y * _toPixels.up.Length()};
}

// As many pixels as the picture would have if the shape were spread out flat.
Vec2 Batch::PixelsOf(std::string_view picture, std::span<const Painter::Corner> triangles) const {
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

// Rounds to whole pixels, if the brush was placed with `onPixels`.
Vec2 Batch::Rested(Vec2 place) const {
    if (!_onPixels) {
        return place;
    }
    const Vec2 at = _toPixels * place;
    return place +
           Vec2{(std::round(at.x) - at.x) / _toPixels.right.x, (std::round(at.y) - at.y) / _toPixels.up.y};
}

// Makes a room as large as the raster drawn for it, or rounds it to whole pixels: scaling takes several times
// as long as copying.
Rect Batch::Snapped(Rect room, Vec2i pixels) const {
    if (_toPixels.right.y != 0 || _toPixels.up.x != 0) {
        return room;
    }
    const Vec2 scale = PixelsOf({1, 1});
    const Vec2 size = pixels == Vec2i{}
                          ? Vec2{std::round(room.width * scale.x), std::round(room.height * scale.y)}
                          : Vec2{static_cast<float>(pixels.x), static_cast<float>(pixels.y)};
    if (std::abs(size.x - room.width * scale.x) > 1.01f || std::abs(size.y - room.height * scale.y) > 1.01f) {
        return room;  // a raster that only stands in for the right one
    }
    const Vec2 exact{size.x / scale.x, size.y / scale.y};
    const Vec2 corner = Rested({room.x, room.Top()});
    return {corner.x, corner.y - exact.y, exact.x, exact.y};
}

Color Batch::Faded(Color color) const { return _grey ? Greyed(color) : color; }

void Batch::Add(const Raster* raster, Rect part, Rect room, Color color, Look look) {
    SDL_Vertex corners[4];
    const Vec2 around[] = {{0, 1}, {1, 1}, {1, 0}, {0, 0}};
    for (int i = 0; i < 4; ++i) {
        corners[i] = Corner(room.At(around[i]), color, look,
                            raster ? PlaceOn(*raster, part.At(around[i])) : SDL_FPoint{});
    }
    Add(raster, corners);
}

void Batch::Add(const Raster* raster, const SDL_Vertex (&corners)[4]) {
    Quad& quad = quads.emplace_back(Quad{{}, _clip, raster, raster ? raster->number : 0});
    std::ranges::copy(corners, quad.corners);
}

SDL_Vertex Batch::Corner(Vec2 place, Color color, Look look, SDL_FPoint part) const {
    constexpr float steps = 64;  // per pixel; corners are rounded to them, so that whole sizes stay whole
    const Vec2 pixel = _toPixels * place * steps;
    const float alpha = std::clamp(color.a * _alpha, 0.f, 1.f);
    const auto byte = [alpha](float light) {
        return static_cast<Uint8>(std::clamp(light, 0.f, 1.f) * alpha * 255 + .5f);
    };
    return {{std::round(pixel.x) / steps, std::round(pixel.y) / steps},
            {byte(color.r), byte(color.g), byte(color.b), look == Look::Add ? Uint8() : byte(1)},
            part};
}
