#include "engine/draw/FrameFiller.h"

#include "engine/draw/FillQuad.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

namespace {

constexpr int tileSize = 32;

std::uint64_t Mixed(std::uint64_t digest, std::uint64_t next) {
    digest = (digest ^ next) * 0x9E3779B97F4A7C15;
    return digest ^ digest >> 32;
}

std::uint64_t DigestOf(const Quad& quad) {
    std::uint64_t words[sizeof(Quad) / 8];
    std::memcpy(words, &quad, sizeof(quad));
    std::uint64_t digest = 1;
    for (const std::uint64_t word : words) {
        digest = Mixed(digest, word);
    }
    return digest;
}

// Empty when they have nothing in common. A call to SDL for each of many thousands would take longer.
SDL_Rect Common(const SDL_Rect& a, const SDL_Rect& b) {
    const int x = std::max(a.x, b.x);
    const int y = std::max(a.y, b.y);
    return {x, y, std::min(a.x + a.w, b.x + b.w) - x, std::min(a.y + a.h, b.y + b.h) - y};
}

bool IsEmpty(const SDL_Rect& rect) { return rect.w <= 0 || rect.h <= 0; }

bool Contains(const SDL_Rect& outer, const SDL_Rect& inner) {
    return inner.x >= outer.x && inner.y >= outer.y && inner.x + inner.w <= outer.x + outer.w &&
           inner.y + inner.h <= outer.y + outer.h;
}

// The smallest rectangle with both in it.
SDL_Rect Around(const SDL_Rect& a, const SDL_Rect& b) {
    if (IsEmpty(a) || IsEmpty(b)) {
        return IsEmpty(a) ? b : a;
    }
    const int x = std::min(a.x, b.x);
    const int y = std::min(a.y, b.y);
    return {x, y, std::max(a.x + a.w, b.x + b.w) - x, std::max(a.y + a.h, b.y + b.h) - y};
}

// The pixels that a quad can touch.
SDL_Rect RoomOf(const Quad& quad, const SDL_Rect& screen) {
    const auto [left, right] = std::minmax({quad.corners[0].position.x, quad.corners[1].position.x,
                                            quad.corners[2].position.x, quad.corners[3].position.x});
    const auto [top, bottom] = std::minmax({quad.corners[0].position.y, quad.corners[1].position.y,
                                            quad.corners[2].position.y, quad.corners[3].position.y});
    const auto whole = [](float place) { return static_cast<int>(std::clamp(place, -1e6f, 1e6f)); };
    const int x = whole(std::floor(left));
    const int y = whole(std::floor(top));
    const SDL_Rect around{x, y, whole(std::ceil(right)) - x, whole(std::ceil(bottom)) - y};
    return Common(Common(around, quad.clip), screen);
}

bool IsUpright(const Quad& quad) {
    const SDL_FPoint& first = quad.corners[0].position;
    const SDL_FPoint& last = quad.corners[2].position;
    return quad.corners[1].position.x == last.x && quad.corners[1].position.y == first.y &&
           quad.corners[3].position.x == first.x && quad.corners[3].position.y == last.y;
}

// The whole pixels between two opposite corners.
SDL_Rect PixelsBetween(SDL_FPoint a, SDL_FPoint b) {
    const int x = static_cast<int>(std::ceil(std::min(a.x, b.x)));
    const int y = static_cast<int>(std::ceil(std::min(a.y, b.y)));
    return {x, y, static_cast<int>(std::floor(std::max(a.x, b.x))) - x,
            static_cast<int>(std::floor(std::max(a.y, b.y))) - y};
}

// Where an upright quad shows the inner part of its raster.
SDL_Rect PlaceOf(const SDL_Rect& inner, const Quad& quad) {
    const SDL_Vertex& first = quad.corners[0];
    const SDL_Vertex& last = quad.corners[2];
    const float across = (last.position.x - first.position.x) / (last.tex_coord.x - first.tex_coord.x);
    const float down = (last.position.y - first.position.y) / (last.tex_coord.y - first.tex_coord.y);
    const auto place = [&](int x, int y) {
        return SDL_FPoint{first.position.x + (static_cast<float>(x) - first.tex_coord.x) * across,
                          first.position.y + (static_cast<float>(y) - first.tex_coord.y) * down};
    };
    return PixelsBetween(place(inner.x, inner.y), place(inner.x + inner.w, inner.y + inner.h));
}

// The pixels where a quad hides everything behind it; often none.
SDL_Rect CoveredBy(const Quad& quad) {
    const SDL_Vertex& first = quad.corners[0];
    const SDL_Vertex& last = quad.corners[2];
    const auto isOpaque = [](const SDL_Vertex& corner) { return corner.color.a == 255; };
    if (!IsUpright(quad) || !std::ranges::all_of(quad.corners, isOpaque)) {
        return {};
    }
    const SDL_Rect all = PixelsBetween(first.position, last.position);
    if (!quad.raster) {
        return all;
    }
    // At its edge, the opaque part of a raster mixes with its neighbours.
    const SDL_Rect& opaque = quad.raster->opaque;
    const SDL_Rect inner{opaque.x + 1, opaque.y + 1, opaque.w - 2, opaque.h - 2};
    const bool flat = first.tex_coord.x == last.tex_coord.x || first.tex_coord.y == last.tex_coord.y;
    return IsEmpty(inner) || flat ? SDL_Rect{} : Common(all, PlaceOf(inner, quad));
}

void Copy(const Bitmap& from, Bitmap& to, const SDL_Rect& room) {
    for (int y = room.y; y < room.y + room.h; ++y) {
        std::copy_n(&from.pixels[static_cast<std::size_t>(y * from.width + room.x)], room.w,
                    &to.At(room.x, y));
    }
}

}  // namespace

void FrameFiller::Resize(Vec2i pixels) {
    _picture = _behind = Bitmap(pixels.x, pixels.y);
    _size = {(pixels.x + tileSize - 1) / tileSize, (pixels.y + tileSize - 1) / tileSize};
    _tiles.assign(static_cast<std::size_t>(_size.x * _size.y), {});
}

const std::vector<SDL_Rect>& FrameFiller::Fill(const Quads& quads) {
    Digest(quads);
    _changed.clear();
    auto tile = _tiles.begin();
    for (int y = 0; y < _picture.height; y += tileSize) {
        bool goesOn = false;  // changed neighbours in a row become one rectangle
        for (int x = 0; x < _picture.width; x += tileSize, ++tile) {
            if (std::ranges::equal(tile->now, tile->last, {}, &Mark::digest, &Mark::digest)) {
                goesOn = false;
                continue;
            }
            const SDL_Rect room{x, y, std::min(tileSize, _picture.width - x),
                                std::min(tileSize, _picture.height - y)};
            const SDL_Rect filled = Fill(*tile, room, quads);
            if (std::exchange(goesOn, true)) {
                _changed.back() = Around(_changed.back(), filled);
            } else {
                _changed.push_back(filled);
            }
        }
    }
    return _changed;
}

// Notes digests of all quads, overall and for each tile, to compare this frame with the last one.
void FrameFiller::Digest(const Quads& quads) {
    for (Tile& tile : _tiles) {
        std::swap(tile.now, tile.last);  // both keep their memory
        tile.now.clear();
    }
    std::swap(_traces, _last);
    _traces.clear();
    const SDL_Rect screen{0, 0, _picture.width, _picture.height};
    for (const Quad& quad : quads) {
        const SDL_Rect room = RoomOf(quad, screen);
        if (IsEmpty(room)) {
            _traces.push_back({0, room});
        } else {
            _traces.push_back({DigestOf(quad), room});
            MarkTiles(_traces.size() - 1, Common(CoveredBy(quad), room));
        }
    }
}

// Each quad leaves its mark on the tiles that it touches, in the order of drawing. Where it covers a whole
// tile, nothing behind it matters.
void FrameFiller::MarkTiles(std::size_t quad, const SDL_Rect& covered) {
    const auto [digest, room] = _traces[quad];
    const SDL_Rect screen{0, 0, _picture.width, _picture.height};
    for (int row = room.y / tileSize; row <= (room.y + room.h - 1) / tileSize; ++row) {
        for (int column = room.x / tileSize; column <= (room.x + room.w - 1) / tileSize; ++column) {
            std::vector<Mark>& marks = _tiles[static_cast<std::size_t>(row * _size.x + column)].now;
            const SDL_Rect tile{column * tileSize, row * tileSize, tileSize, tileSize};
            if (Contains(covered, Common(tile, screen))) {
                marks.clear();
            }
            marks.push_back({Mixed(marks.empty() ? 1 : marks.back().digest, digest), quad});
        }
    }
}

// A rectangle around all quads of the tile that differ from those of the last frame.
SDL_Rect FrameFiller::Changed(const Tile& tile) const {
    const auto now = [this](const Mark& mark) { return _traces[mark.quad].digest; };
    const auto before = [this](const Mark& mark) { return _last[mark.quad].digest; };
    // Leaves out the quads at both ends that are the same.
    auto [first, firstLast] = std::ranges::mismatch(tile.now, tile.last, {}, now, before);
    auto end = tile.now.end();
    auto endLast = tile.last.end();
    while (end != first && endLast != firstLast && now(end[-1]) == before(endLast[-1])) {
        --end;
        --endLast;
    }
    SDL_Rect changed{};
    if (end - first == endLast - firstLast) {  // nothing has come or gone: each is compared with itself
        for (; first != end; ++first, ++firstLast) {
            if (now(*first) != before(*firstLast)) {
                changed = Around(changed, Around(_traces[first->quad].room, _last[firstLast->quad].room));
            }
        }
        return changed;
    }
    for (; first != end; ++first) {
        changed = Around(changed, _traces[first->quad].room);
    }
    for (; firstLast != endLast; ++firstLast) {
        changed = Around(changed, _last[firstLast->quad].room);
    }
    return changed;
}

// Returns the part of the tile in which something has changed.
SDL_Rect FrameFiller::Fill(Tile& tile, const SDL_Rect& room, const Quads& quads) {
    const std::span<const Mark> marks = tile.now;
    const auto isSame = [](const Mark& a, const Mark& b) { return a.digest == b.digest; };
    const auto same =
        static_cast<std::size_t>(std::ranges::mismatch(marks, tile.last, isSame).in1 - marks.begin());
    const bool hasKept =
        tile.countKept > 0 && tile.countKept <= marks.size() && isSame(marks[tile.countKept - 1], tile.kept);
    const std::size_t kept = hasKept ? tile.countKept : 0;
    if (kept >= same) {
        const SDL_Rect part = Common(Changed(tile), room);
        if (hasKept) {
            Copy(_behind, _picture, part);
        }
        FillQuads(marks.subspan(kept), part, quads);
        return part;
    }
    // Quads that haven't changed since the last frame are unlikely to change in the next one: from now on
    // their picture is kept.
    if (hasKept) {
        Copy(_behind, _picture, room);
    }
    FillQuads(marks.subspan(kept, same - kept), room, quads);
    Copy(_picture, _behind, room);
    tile.countKept = same;
    tile.kept = marks[same - 1];
    FillQuads(marks.subspan(same), room, quads);
    return room;
}

void FrameFiller::FillQuads(std::span<const Mark> marks, const SDL_Rect& part, const Quads& quads) {
    for (const Mark& mark : marks) {
        const SDL_Rect common = Common(_traces[mark.quad].room, part);
        if (!IsEmpty(common)) {
            FillQuad(_picture, quads[mark.quad], common);
        }
    }
}
