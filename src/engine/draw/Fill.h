#pragma once

#include "engine/draw/Quad.h"

// Draws a quad as a card would, inside the room.
void Fill(Bitmap& picture, const Quad& quad, const SDL_Rect& room);
