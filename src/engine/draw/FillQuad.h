#pragma once

#include "engine/draw/Quad.h"

// Fills the pixels of one quad that lie in the room, as a card would.
void FillQuad(Bitmap& picture, const Quad& quad, const SDL_Rect& room);
