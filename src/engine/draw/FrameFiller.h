#pragma once

#include "engine/draw/Quad.h"

#include <span>

// Fills the pixels of a frame when no card does it, and only where the frame differs from the last one. There
// it begins with the hindmost thing that has changed: whatever lies behind that is kept.
class FrameFiller {
public:
    void Resize(Vec2i pixels);

    // Returns the rectangles in which something has changed.
    const std::vector<SDL_Rect>& Fill(const Quads& quads);

    Bitmap& Picture() { return _picture; }

private:
    // What tells a quad apart from all others, and the pixels that it can touch.
    struct Trace {
        std::uint64_t digest;
        SDL_Rect room;
    };
    // A quad on a tile. The digest is one number for the quad and everything behind it.
    struct Mark {
        std::uint64_t digest;
        std::size_t quad;
    };
    struct Tile {
        std::vector<Mark> now;  // the hindmost visible one first
        std::vector<Mark> last;
        Mark kept;  // the foremost one in the picture of what lies behind
        std::size_t countKept = 0;
    };

    void Digest(const Quads& quads);
    void MarkTiles(std::size_t quad, const SDL_Rect& covered);
    SDL_Rect Changed(const Tile& tile) const;
    SDL_Rect Fill(Tile& tile, const SDL_Rect& room, const Quads& quads);
    void FillQuads(std::span<const Mark> marks, const SDL_Rect& part, const Quads& quads);

    Bitmap _picture;
    Bitmap _behind;
    std::vector<Trace> _traces;  // of the quads
    std::vector<Trace> _last;    // and of those in the frame before
    Vec2i _size;                 // in tiles
    std::vector<Tile> _tiles;
    std::vector<SDL_Rect> _changed;
};
