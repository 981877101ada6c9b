#pragma once

#include "engine/draw/Quad.h"

// Fills the pixels of a frame where no card does it, and only where the frame differs from the last one.
class Filler {
public:
    void Resize(Vec2i pixels);

    // Returns the rectangles in which something has changed.
    const std::vector<SDL_Rect>& Fill(const Quads& quads);

    Bitmap& Picture() { return _picture; }

private:
    void Digest(const Quads& quads);
    void FindChanged();

    Bitmap _picture;
    std::vector<SDL_Rect> _rooms;      // of the quads, as far as they are to be seen
    Vec2i _tiles;                      // in a row and in a column
    std::vector<std::uint64_t> _last;  // what each tile shows, as one number
    std::vector<std::uint64_t> _now;
    std::vector<SDL_Rect> _changed;
};
