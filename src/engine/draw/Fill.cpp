#include "engine/draw/Fill.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

namespace {

// Two pixels, and the same with room to multiply. The compiler makes of them what the processor has.
using Bytes = std::uint8_t __attribute__((vector_size(8)));
using Parts = std::uint16_t __attribute__((vector_size(16)));

constexpr std::uint64_t opaque = 0xFF000000FF000000;

// The last pixel of a row comes alone.
std::uint64_t Load(const std::uint32_t* pixels, bool alone) {
    std::uint64_t pair = *pixels;
    if (!alone) {
        std::memcpy(&pair, pixels, sizeof(pair));
    }
    return pair;
}

Parts Wide(std::uint64_t pair) {
    Bytes bytes;
    std::memcpy(&bytes, &pair, sizeof(bytes));
    return __builtin_convertvector(bytes, Parts);
}

std::uint64_t ToPair(Bytes bytes) {
    std::uint64_t pair;
    std::memcpy(&pair, &bytes, sizeof(pair));
    return pair;
}

std::uint64_t Narrow(Parts parts) { return ToPair(__builtin_convertvector(parts, Bytes)); }

Parts Times(Parts a, Parts b) { return (a * (b + (b >> 7))) >> 8; }  // 255 leaves the other as it is

// One product is enough: what runs over at the top in between comes back.
Parts Between(Parts a, Parts b, Parts part) { return ((a << 8) + (b - a) * part) >> 8; }

std::uint64_t Blend(std::uint64_t behind, Parts front) {
    const Parts alpha = __builtin_shufflevector(front, front, 3, 3, 3, 3, 7, 7, 7, 7);
    const Parts rest = (Wide(behind) * (256 - alpha - (alpha >> 7)) + 128) >> 8;
    return ToPair(__builtin_elementwise_add_sat(__builtin_convertvector(front, Bytes),
                                                __builtin_convertvector(rest, Bytes)));
}

// The library's ones are calls, which every row would make several times.
int Floor(float value) {
    const int whole = static_cast<int>(value);
    return whole - (static_cast<float>(whole) > value ? 1 : 0);
}
int Ceil(float value) { return -Floor(-value); }

// The first pixel of so many whose middle doesn't lie before the edge.
int FirstFrom(float edge, int begin, int count) {
    return Ceil(std::clamp(edge - .5f, static_cast<float>(begin), static_cast<float>(begin + count)));
}

// Goes over a row by twos: `next` makes new pixels of those behind them.
template<class Next>
void ForPairs(std::uint32_t* pixels, int count, Next next) {
    for (; count > 1; pixels += 2, count -= 2) {
        const std::uint64_t pair = next(Load(pixels, false), false);
        std::memcpy(pixels, &pair, sizeof(pair));
    }
    if (count == 1) {
        *pixels = static_cast<std::uint32_t>(next(*pixels, true));
    }
}

// A way through the pixels of a raster, in 65536ths. Rounding never leads it out of them.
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

// Neighbours in a raster, and how far a pixel of the screen lies to the right in them, and down.
struct Four {
    std::uint64_t upper, lower;
    std::uint16_t across, down;
};

// What two pixels take from theirs.
Parts Mean(const Four& a, const Four& b) {
    const Parts first = Between(Wide(a.upper), Wide(a.lower), Parts{} + a.down);
    const Parts second = Between(Wide(b.upper), Wide(b.lower), Parts{} + b.down);
    const Parts across{a.across, b.across};
    return Between(__builtin_shufflevector(first, second, 0, 1, 2, 3, 8, 9, 10, 11),
                   __builtin_shufflevector(first, second, 4, 5, 6, 7, 12, 13, 14, 15),
                   __builtin_shufflevector(across, across, 0, 0, 0, 0, 1, 1, 1, 1));
}

// Something of a quad that grows evenly over the screen.
struct Slope {
    float start = 0;  // at the first corner
    float across = 0;
    float down = 0;

    float At(Vec2 from) const { return start + across * from.x + down * from.y; }
};

// One side of a quad, from its upper end. Neighbours count the same for the one between them.
struct Edge {
    float top, bottom;
    float x;
    float slope;
};

class Face {
public:
    explicit Face(const Quad& quad);
    void Fill(Bitmap& picture, const SDL_Rect& room) const;

private:
    template<class F>
    Slope SlopeOf(const F& value) const;
    void FindEdges();
    bool Cross(float y, float& left, float& right) const;
    bool CopyAll(Bitmap& picture, const SDL_Rect& room) const;
    void FillRow(std::uint32_t* pixels, int count, Vec2 from) const;
    // Of the middle of a pixel, from the first corner.
    Vec2 FromStart(int x, int y) const {
        return {static_cast<float>(x) + .5f - _corners[0].position.x,
                static_cast<float>(y) + .5f - _corners[0].position.y};
    }
    void FillPlain(std::uint32_t* pixels, int count) const;
    void Copy(std::uint32_t* pixels, int count, int x, int y) const;
    void Scale(std::uint32_t* pixels, int count, Way x, Way y, Vec2 from) const;
    Parts TintAt(Vec2 from) const;

    const SDL_Vertex* _corners;
    const Bitmap* _source = nullptr;
    int _second = 1;  // three corners that don't lie on one line: the first, this one and the third
    float _area;
    Edge _edges[4];
    int _edgeCount = 0;  // without level ones
    Slope _u;
    Slope _v;
    bool _plain = true;  // the same colour everywhere
    Parts _tint;
    Slope _channels[4];
};

Face::Face(const Quad& quad) : _corners(quad.corners), _source(quad.raster ? &quad.raster->pixels : nullptr) {
    const auto area = [this](int second) {
        const SDL_FPoint a = _corners[0].position;
        const SDL_FPoint b = _corners[second].position;
        const SDL_FPoint c = _corners[2].position;
        return (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
    };
    _second = std::abs(area(1)) >= std::abs(area(3)) ? 1 : 3;
    _area = area(_second);
    FindEdges();
    const SDL_Color color = _corners[0].color;
    _tint = Parts{color.b, color.g, color.r, color.a, color.b, color.g, color.r, color.a};
    for (int i = 1; i < 4; ++i) {
        _plain &= std::memcmp(&_corners[i].color, &color, sizeof(color)) == 0;
    }
    _u = SlopeOf([](const SDL_Vertex& corner) { return corner.tex_coord.x - .5f; });
    _v = SlopeOf([](const SDL_Vertex& corner) { return corner.tex_coord.y - .5f; });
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

void Face::Fill(Bitmap& picture, const SDL_Rect& room) const {
    if (std::abs(_area) < 1e-3f || CopyAll(picture, room)) {
        return;
    }
    for (int y = room.y; y < room.y + room.h; ++y) {
        const float middle = static_cast<float>(y) + .5f;
        float left;
        float right;
        if (!Cross(middle, left, right)) {
            continue;
        }
        const int begin = FirstFrom(left, room.x, room.w);
        const int end = FirstFrom(right, room.x, room.w);
        if (begin < end) {
            FillRow(&picture.At(begin, y), end - begin, FromStart(begin, y));
        }
    }
}

// Most quads stand upright and have the size of their raster: one look at them serves for all their rows.
// Returns whether this one does.
bool Face::CopyAll(Bitmap& picture, const SDL_Rect& room) const {
    const SDL_FPoint& from = _corners[0].position;
    const SDL_FPoint& to = _corners[2].position;
    const float drift =
        std::abs(_u.across - 1) + std::abs(_u.down) + std::abs(_v.across) + std::abs(_v.down - 1);
    if (!_source || !_plain || drift * static_cast<float>(room.w + room.h) > 1 / 64.f || _edgeCount != 2 ||
        _edges[0].slope != 0 || _edges[1].slope != 0) {
        return false;
    }
    const int left = FirstFrom(from.x, room.x, room.w);
    const int right = FirstFrom(to.x, room.x, room.w);
    const int top = FirstFrom(from.y, room.y, room.h);
    const int bottom = FirstFrom(to.y, room.y, room.h);
    const Vec2 start = FromStart(left, top);
    const int x = Floor(_u.At(start) * 256 + .5f);
    const int y = Floor(_v.At(start) * 256 + .5f);
    if (x < 0 || y < 0 || (x >> 8) + right - left >= _source->width ||
        (y >> 8) + bottom - top >= _source->height) {
        return false;
    }
    for (int row = top; row < bottom && left < right; ++row) {
        Copy(&picture.At(left, row), right - left, x, y + 256 * (row - top));
    }
    return true;
}

void Face::FillRow(std::uint32_t* pixels, int count, Vec2 from) const {
    if (!_source) {
        if (_plain) {
            FillPlain(pixels, count);
        } else {
            ForPairs(pixels, count, [&](std::uint64_t behind, bool) {
                const Parts front = TintAt(from);
                from.x += 2;
                return Blend(behind, front);
            });
        }
        return;
    }
    const float u = _u.At(from);
    const float v = _v.At(from);
    Scale(pixels, count, Way(u, _u.across, count, _source->width), Way(v, _v.across, count, _source->height),
          from);
}

void Face::FillPlain(std::uint32_t* pixels, int count) const {
    if (_tint[3] == 255) {
        std::fill_n(pixels, count, static_cast<std::uint32_t>(Narrow(_tint)));
    } else {
        ForPairs(pixels, count, [this](std::uint64_t behind, bool) { return Blend(behind, _tint); });
    }
}

// Pictures in their own size, the most frequent ones. The place is told in 256ths of a pixel.
void Face::Copy(std::uint32_t* pixels, int count, int x, int y) const {
    const bool tinted = Narrow(_tint) != ~std::uint64_t();
    const std::uint32_t* from =
        &_source->pixels[static_cast<std::size_t>((y >> 8) * _source->width + (x >> 8))];
    if ((x & 255) == 0 && (y & 255) == 0) {
        ForPairs(pixels, count, [&](std::uint64_t behind, bool alone) {
            const std::uint64_t pair = Load(from, alone);
            from += 2;
            if (pair == 0) {
                return behind;
            }
            if (tinted) {
                return Blend(behind, Times(Wide(pair), _tint));
            }
            return (pair & opaque) == opaque ? pair : Blend(behind, Wide(pair));
        });
        return;
    }
    const std::uint32_t* below = from + _source->width;
    const Parts across = Parts{} + static_cast<std::uint16_t>(x & 255);
    const Parts down = Parts{} + static_cast<std::uint16_t>(y & 255);
    ForPairs(pixels, count, [&](std::uint64_t behind, bool alone) {
        const std::uint64_t a = Load(from, alone);
        const std::uint64_t b = Load(from + 1, alone);
        const std::uint64_t c = Load(below, alone);
        const std::uint64_t d = Load(below + 1, alone);
        from += 2;
        below += 2;
        if ((a | b | c | d) == 0) {
            return behind;
        }
        const Parts front = Between(Between(Wide(a), Wide(c), down), Between(Wide(b), Wide(d), down), across);
        if (tinted) {
            return Blend(behind, Times(front, _tint));
        }
        return (a & b & c & d & opaque) == opaque ? Narrow(front) : Blend(behind, front);
    });
}

// Two pixels at a time, each taken from between four of the raster.
void Face::Scale(std::uint32_t* pixels, int count, Way x, Way y, Vec2 from) const {
    const bool tinted = !_plain || Narrow(_tint) != ~std::uint64_t();
    const int width = _source->width;
    const auto next = [&] {
        const std::uint32_t* at = &_source->pixels[static_cast<std::size_t>(y.Pixel() * width + x.Pixel())];
        const Four four{Load(at, false), Load(at + width, false), x.Part(), y.Part()};
        x.at += x.step;
        y.at += y.step;
        return four;
    };
    ForPairs(pixels, count, [&](std::uint64_t behind, bool alone) __attribute__((always_inline)) {
        const Four a = next();
        const Four b = alone ? a : next();
        const Vec2 place = std::exchange(from, {from.x + 2, from.y});
        if ((a.upper | a.lower | b.upper | b.lower) == 0) {
            return behind;
        }
        const Parts front = Mean(a, b);
        if (tinted) {
            return Blend(behind, Times(front, _plain ? _tint : TintAt(place)));
        }
        return (a.upper & a.lower & b.upper & b.lower & opaque) == opaque ? Narrow(front)
                                                                          : Blend(behind, front);
    });
}

Parts Face::TintAt(Vec2 from) const {
    Parts tint;
    for (int i = 0; i < 8; ++i) {
        const float value = _channels[i % 4].At({from.x + static_cast<float>(i / 4), from.y});
        tint[i] = static_cast<std::uint16_t>(std::clamp(value, 0.f, 255.f) + .5f);
    }
    return tint;
}

}  // namespace

void Fill(Bitmap& picture, const Quad& quad, const SDL_Rect& room) { Face(quad).Fill(picture, room); }
