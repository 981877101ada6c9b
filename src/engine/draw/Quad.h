#pragma once

#include "engine/draw/Atlas.h"

#include <SDL_render.h>

#include <vector>

// A frame consists of quads, the hindmost first. Places are pixels from the upper left corner. Colours are
// multiplied by their opacity; one without opacity adds its light to what is behind it.
struct Quad {
    SDL_Vertex corners[4];  // in order around the quad; a triangle has its last one twice
    SDL_Rect clip;
    const Raster* raster;  // null for plain colours
    std::int64_t number;   // of the raster: a later one may have the same address
};

// Quads are compared by their bytes.
static_assert(sizeof(Quad) == 4 * sizeof(SDL_Vertex) + sizeof(SDL_Rect) + 16);

using Quads = std::vector<Quad>;
