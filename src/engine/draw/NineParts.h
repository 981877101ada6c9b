#pragma once

#include "engine/draw/Art.h"

#include <array>

// A stretched piece consists of nine parts: the corners keep their size, and what lies between them fills the
// room.
struct NinePart {
    Rect room;
    Rect part;  // of the picture, from 0, 0 at the lower left to 1, 1
};

std::array<NinePart, 9> NinePartsOf(const Piece& piece, Rect room);

// The room that the piece takes up, never smaller than its borders. The upper left corner stays.
Rect RoomForBorders(const Piece& piece, Rect room);
