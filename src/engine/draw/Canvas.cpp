#include "engine/draw/Canvas.h"

#include "engine/device/Window.h"
#include "engine/draw/Card.h"
#include "engine/draw/Filler.h"
#include "engine/draw/Kit.h"
#include "engine/draw/Letters.h"
#include "engine/draw/Pictures.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <optional>
#include <string>
#include <tuple>
#include <utility>

namespace {

constexpr std::int64_t mostPixels = 32 << 20;  // of all rasters; four bytes each

bool Equal(const Quads& a, const Quads& b) {
    return a.size() == b.size() && std::memcmp(a.data(), b.data(), a.size() * sizeof(Quad)) == 0;
}

}  // namespace

class Canvas::Batch final : public Brush {
public:
    Batch(SDL_Renderer* renderer, const Kit& kit, const Letters& letters)
        : _kit(kit), _letters(letters), _atlas(renderer, mostPixels), _pictures(kit, _atlas) {}

    void Resize(Vec2i pixels, float scale, int border) {
        const auto place = [](int pixel) { return static_cast<float>(pixel); };
        // Up on the screen is down in its pixels.
        screen = {{scale, 0}, {0, -scale}, {place(border), place(pixels.y)}};
        _all = {0, 0, pixels.x, pixels.y};
    }

    void Begin(Color background) {
        std::swap(quads, last);  // both keep their memory
        quads.clear();
        _atlas.BeginFrame();
        _pictures.BeginFrame();
        if (std::exchange(_forgotten, _atlas.Forgotten()) != _atlas.Forgotten()) {
            _pictures.Clean();
            std::erase_if(_lines, [](const auto& line) { return line.second.raster->Gone(); });
        }
        const Rect whole{0, 0, static_cast<float>(_all.w), static_cast<float>(_all.h)};
        _toPixels = {};
        _clip = _all;
        _alpha = 1;
        _grey = _onPixels = false;
        Fill(whole, background);
    }

    void Place(const Matrix& toScreen, Rect clip, float alpha, bool grey, bool onPixels) override {
        _toPixels = screen * toScreen;
        _onPixels = onPixels && toScreen.right.y == 0 && toScreen.up.x == 0 && toScreen.right.x > 0;
        _alpha = alpha;
        _grey = grey;
        const Rect room = Bounds(screen, clip);
        _clip = {static_cast<int>(std::floor(room.x)), static_cast<int>(std::floor(room.y)),
                 static_cast<int>(std::ceil(room.width)), static_cast<int>(std::ceil(room.height))};
    }

    void Picture(std::string_view name, Rect room, Look look, Color color, float degrees) override {
        const Raster* raster = Find(name, look, PixelsOf(room.Size()));
        if (!raster) {
            return;
        }
        if (degrees == 0) {
            Add(Whole(*raster), Snapped(room, raster->size), color, look);
            return;
        }
        const Matrix upright = _toPixels;
        _toPixels = upright * Matrix::Move(room.Center()) * Matrix::Rotate(degrees);
        Add(Whole(*raster), Rect::Around({}, room.Size()), color, look);
        _toPixels = upright;
    }

    void Nine(std::string_view name, Rect room, Look look, Color color) override {
        const Piece* piece = _kit.Find(name);
        if (!piece) {
            Picture(name, room, look, color, 0);
            return;
        }
        const Insets& edge = piece->borders;
        const Vec2 own = piece->box.Size();
        const Raster* raster = Find(name, look, PixelsOf(own));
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
        const float v[] = {1, 1 - edge.top / own.y, edge.bottom / own.y, 0};
        for (int row = 0; row < 3; ++row) {
            for (int column = 0; column < 3; ++column) {
                const Rect part = Rect::Between({x[column], y[row + 1]}, {x[column + 1], y[row]});
                if (!part.Empty()) {
                    Add({raster, Rect::Between({u[column], v[row + 1]}, {u[column + 1], v[row]})}, part,
                        color, look);
                }
            }
        }
    }

    void Fill(Rect room, Color color) override { Add({}, room, Faded(color), Look::Normal); }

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
        SDL_Vertex before[4];
        for (int step = 0; step <= steps; ++step) {
            const Vec2 way =
                Around(std::min(part, 1.f) * static_cast<float>(step) / static_cast<float>(steps));
            SDL_Vertex now[4];
            for (int i = 0; i < 4; ++i) {
                now[i] = Corner(center + way * radii[i], color.WithAlpha(color.a * opacity[i]));
            }
            for (int i = 0; step > 0 && i < 3; ++i) {
                Add(nullptr, {before[i], before[i + 1], now[i + 1], now[i]});
            }
            std::ranges::copy(now, before);
        }
        if (part < 1) {
            Dot(center + Vec2{0, radius}, width, color);
            Dot(center + Around(part) * radius, width, color);
        }
    }

    void Line(Vec2 from, Vec2 to, float width, Color color) override {
        const Vec2 way = to - from;
        const Vec2 side = Vec2{-way.y, way.x} / std::max(way.Length(), 1e-6f) * (width / 2);
        Add(nullptr, {Corner(from + side, color), Corner(to + side, color), Corner(to - side, color),
                      Corner(from - side, color)});
    }

    void Shape(std::string_view picture, std::span<const Painter::Corner> triangles, Look look) override {
        const Raster* raster = picture.empty() ? nullptr : Find(picture, look, SizeIn(picture, triangles));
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

    void Text(std::string_view text, Vec2 baseline, float size, Color color, float degrees) override {
        TextOutline(text, baseline, size, 0, color, degrees);
    }

    void TextOutline(std::string_view text, Vec2 baseline, float size, float outline, Color color,
                     float degrees) override {
        if (degrees == 0) {
            Letter(text, baseline, size, outline, color);
            return;
        }
        const Matrix upright = _toPixels;
        const bool onPixels = std::exchange(_onPixels, false);
        _toPixels = upright * Matrix::Move(baseline) * Matrix::Rotate(degrees);
        Letter(text, {}, size, outline, color);
        _toPixels = upright;
        _onPixels = onPixels;
    }

    Quads quads;
    Quads last;     // of the frame before
    Matrix screen;  // from its logical units to pixels

private:
    struct TextLine {
        std::shared_ptr<Raster> raster;
        Vec2i start;
    };

    struct Part {
        const Raster* raster = nullptr;  // none for a plain colour
        Rect part{};                     // of the picture, as for shapes
    };

    Color Faded(Color color) const { return _grey ? Greyed(color) : color; }

    static Vec2 Around(float part) { return {std::sin(6.2831853f * part), std::cos(6.2831853f * part)}; }

    const Raster* Find(std::string_view name, Look look, Vec2 pixels) {
        const Look drawn = look == Look::Add ? Look::Normal : look;
        return _pictures.Find(name, _grey && look == Look::Normal ? Look::Grey : drawn, pixels);
    }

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
        if (_toPixels.right.y != 0 || _toPixels.up.x != 0) {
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
        const float zoom = _toPixels.up.Length();
        // Steps of half a pixel: a text that grows doesn't need a new drawing for every frame.
        const float pixels = std::round(size * zoom * 2) / 2;
        if (pixels < 1) {
            return;
        }
        const TextLine& line = FindLine(text, pixels, outline * pixels / size);
        const Vec2i extent = line.raster->size;
        const float unit = size / pixels;
        const Vec2 corner = Rested(baseline) +
                            Vec2{static_cast<float>(-line.start.x), static_cast<float>(line.start.y)} * unit;
        const float height = static_cast<float>(extent.y) * unit;
        Add(Whole(*line.raster), {corner.x, corner.y - height, static_cast<float>(extent.x) * unit, height},
            Faded(color), Look::Normal);
    }

    const TextLine& FindLine(std::string_view text, float size, float outline) {
        auto known = _lines.find(std::tuple(text, size, outline));
        if (known == _lines.end() || known->second.raster->Gone()) {
            const Letters::Line line = _letters.Draw(text, size, outline);
            known = _lines
                        .insert_or_assign({std::string(text), size, outline},
                                          TextLine{_atlas.Insert(line.bitmap), line.start})
                        .first;
        }
        _atlas.Seen(*known->second.raster);
        return known->second;
    }

    void Dot(Vec2 center, float width, Color color) {
        constexpr int corners = 12;
        const auto corner = [&](int i) {
            return Corner(center + Around(static_cast<float>(i) / corners) * (width / 2), color);
        };
        const SDL_Vertex middle = Corner(center, color);
        for (int i = 0; i < corners; i += 2) {
            Add(nullptr, {middle, corner(i), corner(i + 1), corner(i + 2)});
        }
    }

    static Part Whole(const Raster& raster) { return {&raster, {0, 0, 1, 1}}; }

    static SDL_FPoint PlaceOn(const Raster& raster, Vec2 part) {
        return {::Mix(raster.left, raster.right, part.x), ::Mix(raster.bottom, raster.top, part.y)};
    }

    void Add(const Part& part, Rect room, Color color, Look look) {
        SDL_Vertex corners[4];
        const Vec2 around[] = {{0, 1}, {1, 1}, {1, 0}, {0, 0}};
        for (int i = 0; i < 4; ++i) {
            corners[i] = Corner(room.At(around[i]), color, look,
                                part.raster ? PlaceOn(*part.raster, part.part.At(around[i])) : SDL_FPoint{});
        }
        Add(part.raster, corners);
    }

    void Add(const Raster* raster, const SDL_Vertex (&corners)[4]) {
        Quad& quad = quads.emplace_back(Quad{{}, _clip, raster, raster ? raster->number : 0});
        std::ranges::copy(corners, quad.corners);
    }

    SDL_Vertex Corner(Vec2 place, Color color, Look look = Look::Normal, SDL_FPoint part = {}) const {
        constexpr float steps = 64;  // in a pixel; without them whole sizes would be lost in rounding
        const Vec2 pixel = _toPixels * place * steps;
        const float alpha = std::clamp(color.a * _alpha, 0.f, 1.f);
        const auto byte = [alpha](float light) {
            return static_cast<Uint8>(std::clamp(light, 0.f, 1.f) * alpha * 255 + .5f);
        };
        return {{std::round(pixel.x) / steps, std::round(pixel.y) / steps},
                {byte(color.r), byte(color.g), byte(color.b), look == Look::Add ? Uint8() : byte(1)},
                part};
    }

    const Kit& _kit;
    const Letters& _letters;
    Atlas _atlas;
    Pictures _pictures;
    int _forgotten = 0;
    std::map<std::tuple<std::string, float, float>, TextLine, std::less<>> _lines;

    SDL_Rect _all{};
    Matrix _toPixels;
    SDL_Rect _clip{};
    float _alpha = 1;
    bool _onPixels = false;
    bool _grey = false;
};

struct Canvas::Output {
    Window* window;
    std::optional<Card> card;
    Filler filler;
    Vec2i pixels;
    bool lost = true;  // nothing of the last frame is on the screen
};

Canvas::Canvas(Window* window, const Kit& kit, const Letters& letters) : _output(std::make_unique<Output>()) {
    SDL_Renderer* renderer = window ? window->Renderer() : nullptr;
    _output->window = window;
    if (renderer) {
        _output->card.emplace(*renderer);
    }
    _batch = std::make_unique<Batch>(renderer, kit, letters);
    Resize({540, 960}, 1);
}

Canvas::~Canvas() = default;

void Canvas::Resize(Vec2i pixels, float pixelsPerUnit, int border) {
    _output->pixels = pixels;
    _output->filler.Resize(pixels);
    _batch->Resize(pixels, pixelsPerUnit, border);
    Lost();
}

Vec2i Canvas::Pixels() const { return _output->pixels; }

Matrix Canvas::FromPixels() const { return _batch->screen.Inverse(); }

void Canvas::Lost() { _output->lost = true; }

bool Canvas::Frame(Color background, const Callback<void(Brush&)>& draw) {
    _batch->Begin(background);
    draw(*_batch);
    if (drawOnTop) {
        drawOnTop(*_batch);
    }
    const bool lost = std::exchange(_output->lost, false);
    if (!lost && Equal(_batch->quads, _batch->last)) {
        return false;
    }
    if (_output->card) {
        _output->card->Draw(_batch->quads);
        _output->card->Show();
    } else if (_output->window) {  // a picture in memory is filled when somebody looks at it
        const std::vector<SDL_Rect>& changed = _output->filler.Fill(_batch->quads);
        const SDL_Rect all[] = {{0, 0, _output->pixels.x, _output->pixels.y}};
        _output->window->Show(_output->filler.Picture().pixels.data(), _output->pixels,
                              lost ? std::span(all) : std::span<const SDL_Rect>(changed));
    }
    return true;
}

void Canvas::Rehearse(const Callback<void(Brush&)>& draw) {
    const std::size_t shown = _batch->quads.size();
    draw(*_batch);
    _batch->quads.resize(shown);
}

Bitmap Canvas::Picture() {
    if (_output->card) {
        _output->card->Draw(_batch->quads);  // once more: a card hands the pixels over to the screen
        return _output->card->Picture(_output->pixels);
    }
    _output->filler.Fill(_batch->quads);
    return _output->filler.Picture();
}
