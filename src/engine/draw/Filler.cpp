#include "engine/draw/Filler.h"

#include "engine/draw/Fill.h"

#include <algorithm>
#include <cmath>
#include <cstring>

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

}  // namespace

void Filler::Resize(Vec2i pixels) {
    _picture = Bitmap(pixels.x, pixels.y);
    _tiles = {(pixels.x + tileSize - 1) / tileSize, (pixels.y + tileSize - 1) / tileSize};
    _last.assign(static_cast<std::size_t>(_tiles.x * _tiles.y), 0);
}

const std::vector<SDL_Rect>& Filler::Fill(const Quads& quads) {
    Digest(quads);
    FindChanged();
    for (const SDL_Rect& changed : _changed) {
        for (std::size_t i = 0; i < quads.size(); ++i) {
            const SDL_Rect room = Common(_rooms[i], changed);
            if (room.w > 0 && room.h > 0) {
                ::Fill(_picture, quads[i], room);
            }
        }
    }
    return _changed;
}

// Each quad leaves its mark on the tiles that it touches, in the order of drawing.
void Filler::Digest(const Quads& quads) {
    const SDL_Rect screen{0, 0, _picture.width, _picture.height};
    _now.assign(_last.size(), 1);
    _rooms.clear();
    for (const Quad& quad : quads) {
        const SDL_Rect& room = _rooms.emplace_back(RoomOf(quad, screen));
        if (room.w <= 0 || room.h <= 0) {
            continue;
        }
        const std::uint64_t digest = DigestOf(quad);
        for (int row = room.y / tileSize; row <= (room.y + room.h - 1) / tileSize; ++row) {
            std::uint64_t* tiles = &_now[static_cast<std::size_t>(row * _tiles.x)];
            for (int column = room.x / tileSize; column <= (room.x + room.w - 1) / tileSize; ++column) {
                tiles[column] = Mixed(tiles[column], digest);
            }
        }
    }
}

// Changed neighbours in a row become one rectangle.
void Filler::FindChanged() {
    _changed.clear();
    for (int row = 0; row < _tiles.y; ++row) {
        const auto changed = [&, first = static_cast<std::size_t>(row * _tiles.x)](int column) {
            const std::size_t tile = first + static_cast<std::size_t>(column);
            return _now[tile] != _last[tile];
        };
        for (int column = 0; column < _tiles.x; ++column) {
            const int begin = column;
            while (column < _tiles.x && changed(column)) {
                ++column;
            }
            if (begin < column) {
                const int x = begin * tileSize;
                const int y = row * tileSize;
                _changed.push_back({x, y, std::min(column * tileSize, _picture.width) - x,
                                    std::min(tileSize, _picture.height - y)});
            }
        }
    }
    std::swap(_last, _now);
}
