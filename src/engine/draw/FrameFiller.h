#pragma once

#include "engine/draw/Quad.h"

#include <span>

// Fills the pixels of a frame without a graphics card, and only where the frame differs from the last one.
// There it begins with the hindmost quad that has changed: the picture of everything behind it is kept.
class FrameFiller {
public:
    void Resize(Vec2i pixels);

    // Returns the rectangles in which something has changed.
    const std::vector<SDL_Rect>& Fill(const Quads& quads);

    Bitmap& Picture() { return _picture; }

private:
    // A digest that tells a quad apart from all others, and the pixels that the quad can touch.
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
        Mark kept;  // the front-most quad in `_behind`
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
