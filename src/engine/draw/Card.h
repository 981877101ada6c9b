#pragma once

#include "engine/draw/Quad.h"

// Lets the graphics card draw a frame.
class Card {
public:
    explicit Card(SDL_Renderer& renderer);

    void Draw(const Quads& quads);
    void Show() { SDL_RenderPresent(&_renderer); }
    Bitmap Picture(Vec2i pixels) const;  // of what was drawn and not yet shown

private:
    SDL_Renderer& _renderer;
    SDL_BlendMode _blend;
    std::vector<SDL_Vertex> _corners;  // of the quads that go to the card with the next call
    std::vector<int> _triangles;
};
