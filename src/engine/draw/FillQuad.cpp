#include "engine/draw/FillQuad.h"

#include "engine/draw/PixelPairs.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

namespace {

// std::floor and std::ceil are function calls, which every row would make several times.
int Floor(float value) {
    const int whole = static_cast<int>(value);
    return whole - (static_cast<float>(whole) > value ? 1 : 0);
}
int Ceil(float value) { return -Floor(-value); }

// The first of `count` pixels whose middle doesn't lie before the edge.
int FirstFrom(float edge, int begin, int count) {
    return Ceil(std::clamp(edge - .5f, static_cast<float>(begin), static_cast<float>(begin + count)));
}

// A way through the pixels of a raster, in 65536ths of a pixel. Rounding never leads it outside.
struct Way {
    Way(float first, float each, int count, int size) {
        const float most = static_cast<float>(size - 1) - 1 / 256.f;
        const float begin = std::clamp(first, 0.f, most);
        const float end = std::clamp(first + each * static_cast<float>(count - 1), 0.f, most);
        at = static_cast<int>(begin * 65536);
        step = count > 1 ? static_cast<int>((end - begin) * 65536 / static_cast<float>(count - 1)) : 0;
    }

    int Pixel() const { return at >> 16; }
    std::uint16_t Part() const { return static_cast<std::uint16_t>(at >> 8 & 255); }

    int at;
    int step;
};

// Four neighbours in a raster, and how far to the right and down a pixel of the screen lies between them.
struct Four {
    PixelPair upper, lower;
    std::uint16_t across, down;
};

// Two pixels of the screen, each mixed from its four neighbours in the raster.
Channels Mean(const Four& a, const Four& b) {
    const Channels first = Between(Wide(a.upper), Wide(a.lower), AllOf(a.down));
    const Channels second = Between(Wide(b.upper), Wide(b.lower), AllOf(b.down));
    const Channels across{a.across, b.across};
    return Between(__builtin_shufflevector(first, second, 0, 1, 2, 3, 8, 9, 10, 11),
                   __builtin_shufflevector(first, second, 4, 5, 6, 7, 12, 13, 14, 15),
                   __builtin_shufflevector(across, across, 0, 0, 0, 0, 1, 1, 1, 1));
}

// Puts a picture in its own colours over what is behind it. `common` are the bits shared by all pixels it was
// taken from: if those are opaque, nothing has to be blended.
PixelPair Over(PixelPair behind, Channels front, PixelPair common) {
    return (common & opaquePair) == opaquePair ? Narrow(front) : Blend(behind, front);
}

// A value of a quad that changes evenly across the screen.
struct Slope {
    float start = 0;  // at the first corner
    float across = 0;
    float down = 0;

    float At(Vec2 from) const { return start + across * from.x + down * from.y; }
};

// One side of a quad, from its upper end. Neighbouring quads get the same result for the side between them.
struct Edge {
    float top, bottom;
    float x;
    float slope;
};

// A quad, with everything that is the same for all of its rows.
class Face {
public:
    explicit Face(const Quad& quad);
    void Fill(Bitmap& picture, const SDL_Rect& room) const;

private:
    void FindArea();
    void FindEdges();
    void FindTint();
    template<class F>
    Slope SlopeOf(const F& value) const;

    bool Cross(float y, float& left, float& right) const;
    Vec2 FromStart(int x, int y) const;
    Channels TintAt(Vec2 from) const;

    bool IsCopy(const SDL_Rect& room) const;
    bool CopyAll(Bitmap& picture, const SDL_Rect& room) const;

    // Each fills some pixels of a row.
    void FillRow(std::uint32_t* pixels, int count, Vec2 from) const;
    void FillPlain(std::uint32_t* pixels, int count) const;
    void FillMixed(std::uint32_t* pixels, int count, Vec2 from) const;
    void Copy(std::uint32_t* pixels, int count, const std::uint32_t* source) const;
    void CopyBetween(std::uint32_t* pixels, int count, const std::uint32_t* source, Channels across,
                     Channels down) const;
    void Scale(std::uint32_t* pixels, int count, Vec2 from) const;

    const SDL_Vertex* _corners;
    const Bitmap* _source;  // null for plain colours
    int _second = 1;        // three corners that don't lie on one line: the first, this one and the third
    float _area = 0;
    Edge _edges[4];
    int _edgeCount = 0;  // horizontal ones don't count
    Slope _u;
    Slope _v;
    bool _plain = true;  // the same colour everywhere
    bool _tinted = false;
    Channels _tint;
    Slope _channels[4];  // of a colour that isn't plain
};

Face::Face(const Quad& quad) : _corners(quad.corners), _source(quad.raster ? &quad.raster->pixels : nullptr) {
    FindArea();
    FindEdges();
    FindTint();
    _u = SlopeOf([](const SDL_Vertex& corner) { return corner.tex_coord.x - .5f; });
    _v = SlopeOf([](const SDL_Vertex& corner) { return corner.tex_coord.y - .5f; });
}

void Face::FindArea() {
    const auto area = [this](int second) {
        const SDL_FPoint a = _corners[0].position;
        const SDL_FPoint b = _corners[second].position;
        const SDL_FPoint c = _corners[2].position;
        return (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
    };
    _second = std::abs(area(1)) >= std::abs(area(3)) ? 1 : 3;
    _area = area(_second);
}

void Face::FindEdges() {
    for (int i = 0; i < 4; ++i) {
        SDL_FPoint a = _corners[i].position;
        SDL_FPoint b = _corners[(i + 1) % 4].position;
        if (a.y > b.y) {
            std::swap(a, b);
        }
        if (a.y < b.y) {
            _edges[_edgeCount++] = {a.y, b.y, a.x, (b.x - a.x) / (b.y - a.y)};
        }
    }
}

void Face::FindTint() {
    const SDL_Color color = _corners[0].color;
    _tint = Channels{color.b, color.g, color.r, color.a, color.b, color.g, color.r, color.a};
    for (int i = 1; i < 4; ++i) {
        _plain &= std::memcmp(&_corners[i].color, &color, sizeof(color)) == 0;
    }
    _tinted = !_plain || Narrow(_tint) != whitePair;
    if (!_plain) {
        _channels[0] = SlopeOf([](const SDL_Vertex& corner) { return corner.color.b; });
        _channels[1] = SlopeOf([](const SDL_Vertex& corner) { return corner.color.g; });
        _channels[2] = SlopeOf([](const SDL_Vertex& corner) { return corner.color.r; });
        _channels[3] = SlopeOf([](const SDL_Vertex& corner) { return corner.color.a; });
    }
}

template<class F>
Slope Face::SlopeOf(const F& value) const {
    const SDL_Vertex& a = _corners[0];
    const SDL_Vertex& b = _corners[_second];
    const SDL_Vertex& c = _corners[2];
    const float start = value(a);
    const float toB = value(b) - start;
    const float toC = value(c) - start;
    return {start, (toB * (c.position.y - a.position.y) - toC * (b.position.y - a.position.y)) / _area,
            (toC * (b.position.x - a.position.x) - toB * (c.position.x - a.position.x)) / _area};
}

void Face::Fill(Bitmap& picture, const SDL_Rect& room) const {
    if (std::abs(_area) < 1e-3f || CopyAll(picture, room)) {
        return;
    }
    for (int y = room.y; y < room.y + room.h; ++y) {
        float left;
        float right;
        if (!Cross(static_cast<float>(y) + .5f, left, right)) {
            continue;
        }
        const int begin = FirstFrom(left, room.x, room.w);
        const int end = FirstFrom(right, room.x, room.w);
        if (begin < end) {
            FillRow(&picture.At(begin, y), end - begin, FromStart(begin, y));
        }
    }
}

// Where the row enters and leaves the quad.
bool Face::Cross(float y, float& left, float& right) const {
    left = 1e9f;
    right = -1e9f;
    for (int i = 0; i < _edgeCount; ++i) {
        const Edge& edge = _edges[i];
        if (edge.top <= y && y < edge.bottom) {
            const float x = edge.x + edge.slope * (y - edge.top);
            left = std::min(left, x);
            right = std::max(right, x);
        }
    }
    return left < right;
}

// From the first corner to the middle of a pixel.
Vec2 Face::FromStart(int x, int y) const {
    return {static_cast<float>(x) + .5f - _corners[0].position.x,
            static_cast<float>(y) + .5f - _corners[0].position.y};
}

Channels Face::TintAt(Vec2 from) const {
    Channels tint;
    for (int i = 0; i < 8; ++i) {
        const float value = _channels[i % 4].At({from.x + static_cast<float>(i / 4), from.y});
        tint[i] = static_cast<std::uint16_t>(std::clamp(value, 0.f, 255.f) + .5f);
    }
    return tint;
}

// Whether it stands upright and shows its raster pixel by pixel, without any visible drift in the whole room.
bool Face::IsCopy(const SDL_Rect& room) const {
    const bool upright = _edgeCount == 2 && _edges[0].slope == 0 && _edges[1].slope == 0;
    const float drift =
        std::abs(_u.across - 1) + std::abs(_u.down) + std::abs(_v.across) + std::abs(_v.down - 1);
    return _source && _plain && upright && drift * static_cast<float>(room.w + room.h) <= 1 / 64.f;
}

// Copies all rows after a single check, as most quads are copies. Returns false if this one has to be filled
// row by row.
bool Face::CopyAll(Bitmap& picture, const SDL_Rect& room) const {
    if (!IsCopy(room)) {
        return false;
    }
    const SDL_FPoint& from = _corners[0].position;
    const SDL_FPoint& to = _corners[2].position;
    const int left = FirstFrom(from.x, room.x, room.w);
    const int right = FirstFrom(to.x, room.x, room.w);
    const int top = FirstFrom(from.y, room.y, room.h);
    const int bottom = FirstFrom(to.y, room.y, room.h);
    // The place in the raster, in 256ths of a pixel.
    const Vec2 start = FromStart(left, top);
    const int x = Floor(_u.At(start) * 256 + .5f);
    const int y = Floor(_v.At(start) * 256 + .5f);
    // Each pixel also needs its neighbours to the right and below.
    if (x < 0 || y < 0 || (x >> 8) + right - left >= _source->width ||
        (y >> 8) + bottom - top >= _source->height) {
        return false;
    }
    const auto across = static_cast<std::uint16_t>(x & 255);
    const auto down = static_cast<std::uint16_t>(y & 255);
    for (int row = top; row < bottom && left < right; ++row) {
        std::uint32_t* pixels = &picture.At(left, row);
        const std::uint32_t* source =
            &_source->pixels[static_cast<std::size_t>(((y >> 8) + row - top) * _source->width + (x >> 8))];
        if (across == 0 && down == 0) {
            Copy(pixels, right - left, source);
        } else {
            CopyBetween(pixels, right - left, source, AllOf(across), AllOf(down));
        }
    }
    return true;
}

void Face::Copy(std::uint32_t* pixels, int count, const std::uint32_t* source) const {
    const bool tinted = _tinted;
    ForPairs(pixels, count, [&](PixelPair behind, bool alone) {
        const PixelPair pair = Load(source, alone);
        source += 2;
        if (pair == 0) {
            return behind;
        }
        return tinted ? Blend(behind, Times(Wide(pair), _tint)) : Over(behind, Wide(pair), pair);
    });
}

// The pixels of the screen lie between those of the raster, all with the same offset.
void Face::CopyBetween(std::uint32_t* pixels, int count, const std::uint32_t* source, Channels across,
                       Channels down) const {
    const bool tinted = _tinted;
    const std::uint32_t* below = source + _source->width;
    ForPairs(pixels, count, [&](PixelPair behind, bool alone) {
        const PixelPair a = Load(source, alone);
        const PixelPair b = Load(source + 1, alone);
        const PixelPair c = Load(below, alone);
        const PixelPair d = Load(below + 1, alone);
        source += 2;
        below += 2;
        if ((a | b | c | d) == 0) {
            return behind;
        }
        const Channels front =
            Between(Between(Wide(a), Wide(c), down), Between(Wide(b), Wide(d), down), across);
        return tinted ? Blend(behind, Times(front, _tint)) : Over(behind, front, a & b & c & d);
    });
}

void Face::FillRow(std::uint32_t* pixels, int count, Vec2 from) const {
    if (_source) {
        Scale(pixels, count, from);
    } else if (_plain) {
        FillPlain(pixels, count);
    } else {
        FillMixed(pixels, count, from);
    }
}

void Face::FillPlain(std::uint32_t* pixels, int count) const {
    if (_tint[3] == 255) {
        std::fill_n(pixels, count, static_cast<std::uint32_t>(Narrow(_tint)));
    } else {
        ForPairs(pixels, count, [this](PixelPair behind, bool) { return Blend(behind, _tint); });
    }
}

void Face::FillMixed(std::uint32_t* pixels, int count, Vec2 from) const {
    ForPairs(pixels, count, [&](PixelPair behind, bool) {
        const Channels front = TintAt(from);
        from.x += 2;
        return Blend(behind, front);
    });
}

// Each pixel is mixed from four of the raster.
void Face::Scale(std::uint32_t* pixels, int count, Vec2 from) const {
    const bool tinted = _tinted;
    const int width = _source->width;
    Way x(_u.At(from), _u.across, count, width);
    Way y(_v.At(from), _v.across, count, _source->height);
    const auto next = [&] {
        const std::uint32_t* at = &_source->pixels[static_cast<std::size_t>(y.Pixel() * width + x.Pixel())];
        const Four four{Load(at, false), Load(at + width, false), x.Part(), y.Part()};
        x.at += x.step;
        y.at += y.step;
        return four;
    };
    // With a function call for each pair, it would take twice as long.
    const auto fill = [&](PixelPair behind, bool alone) __attribute__((always_inline)) {
        const Four a = next();
        const Four b = alone ? a : next();
        const Vec2 place = std::exchange(from, {from.x + 2, from.y});
        if ((a.upper | a.lower | b.upper | b.lower) == 0) {
            return behind;
        }
        const Channels front = Mean(a, b);
        return tinted ? Blend(behind, Times(front, _plain ? _tint : TintAt(place)))
                      : Over(behind, front, a.upper & a.lower & b.upper & b.lower);
    };
    ForPairs(pixels, count, fill);
}

}  // namespace

void FillQuad(Bitmap& picture, const Quad& quad, const SDL_Rect& room) { Face(quad).Fill(picture, room); }
