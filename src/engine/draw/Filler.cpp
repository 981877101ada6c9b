#include "engine/draw/Filler.h"

#include "engine/draw/Fill.h"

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

// Empty where they have nothing in common. One call of SDL for each of many thousands would take longer.
SDL_Rect Common(const SDL_Rect& a, const SDL_Rect& b) {
    const int x = std::max(a.x, b.x);
    const int y = std::max(a.y, b.y);
    return {x, y, std::min(a.x + a.w, b.x + b.w) - x, std::min(a.y + a.h, b.y + b.h) - y};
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

void Copy(const Bitmap& from, Bitmap& to, const SDL_Rect& room) {
    for (int y = room.y; y < room.y + room.h; ++y) {
        std::copy_n(&from.pixels[static_cast<std::size_t>(y * from.width + room.x)], room.w,
                    &to.At(room.x, y));
    }
}

}  // namespace

void Filler::Resize(Vec2i pixels) {
    _picture = _behind = Bitmap(pixels.x, pixels.y);
    _size = {(pixels.x + tileSize - 1) / tileSize, (pixels.y + tileSize - 1) / tileSize};
    _tiles.assign(static_cast<std::size_t>(_size.x * _size.y), {});
}

const std::vector<SDL_Rect>& Filler::Fill(const Quads& quads) {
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
            Fill(*tile, room, quads);
            if (std::exchange(goesOn, true)) {
                _changed.back().w += room.w;
            } else {
                _changed.push_back(room);
            }
        }
    }
    return _changed;
}

// Each quad leaves its mark on the tiles that it touches, in the order of drawing.
void Filler::Digest(const Quads& quads) {
    for (Tile& tile : _tiles) {
        std::swap(tile.now, tile.last);  // both keep their memory
        tile.now.clear();
    }
    const SDL_Rect screen{0, 0, _picture.width, _picture.height};
    _rooms.clear();
    for (const Quad& quad : quads) {
        const SDL_Rect& room = _rooms.emplace_back(RoomOf(quad, screen));
        if (room.w <= 0 || room.h <= 0) {
            continue;
        }
        const std::uint64_t digest = DigestOf(quad);
        for (int row = room.y / tileSize; row <= (room.y + room.h - 1) / tileSize; ++row) {
            for (int column = room.x / tileSize; column <= (room.x + room.w - 1) / tileSize; ++column) {
                std::vector<Mark>& marks = _tiles[static_cast<std::size_t>(row * _size.x + column)].now;
                marks.push_back({Mixed(marks.empty() ? 1 : marks.back().digest, digest), _rooms.size() - 1});
            }
        }
    }
}

void Filler::Fill(Tile& tile, const SDL_Rect& room, const Quads& quads) {
    const std::vector<Mark>& marks = tile.now;
    std::size_t next = 0;
    const auto fillUpTo = [&](std::size_t end) {
        for (; next < end; ++next) {
            const std::size_t quad = marks[next].quad;
            ::Fill(_picture, quads[quad], Common(_rooms[quad], room));
        }
    };
    const auto isSame = [](const Mark& a, const Mark& b) { return a.digest == b.digest; };
    const auto same =
        static_cast<std::size_t>(std::ranges::mismatch(marks, tile.last, isSame).in1 - marks.begin());
    if (tile.countKept > 0 && tile.countKept <= marks.size() &&
        isSame(marks[tile.countKept - 1], tile.kept)) {
        Copy(_behind, _picture, room);
        next = tile.countKept;
    }
    if (next < same) {
        fillUpTo(same);
        Copy(_picture, _behind, room);
        tile.countKept = same;
        tile.kept = marks[same - 1];
    }
    fillUpTo(marks.size());
}
