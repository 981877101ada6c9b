#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Quad.h"
#include "engine/draw/TextLines.h"

// Turns everything that is drawn in a frame into quads.
class Batch final : public Canvas::Brush {
public:
    Batch(SDL_Renderer* renderer, const Kit& kit, const Letters& letters);

    void Resize(Vec2i pixels, float scale, int border);
    void Begin(Color background);

    bool CardIsFull() const { return _atlas.CardIsFull(); }
    void LeaveCard() { _atlas.LeaveCard(); }

    void Place(const Matrix& toScreen, Rect clip, float alpha, bool grey, bool onPixels) override;

    void Picture(std::string_view name, Rect room, Look look, Color color, float degrees) override;
    void Nine(std::string_view name, Rect room, Look look, Color color) override;
    void Fill(Rect room, Color color) override;
    void Ring(Vec2 center, float radius, float width, float part, Color color) override;
    void Line(Vec2 from, Vec2 to, float width, Color color) override;
    void Shape(std::string_view picture, std::span<const Painter::Corner> triangles, Look look) override;
    void Text(std::string_view text, Vec2 baseline, float size, Color color, float degrees) override;
    void TextOutline(std::string_view text, Vec2 baseline, float size, float outline, Color color,
                     float degrees) override;

    Quads quads;
    Quads last;     // of the frame before
    Matrix screen;  // from its logical units to pixels

private:
    template<class F>
    void Turned(Vec2 center, float degrees, const F& draw);

    const Raster* Find(std::string_view name, Look look, Vec2 pixels);
    Vec2 PixelsOf(Vec2 size) const;
    Vec2 PixelsOf(std::string_view picture, std::span<const Painter::Corner> triangles) const;
    Vec2 Rested(Vec2 place) const;
    Rect Snapped(Rect room, Vec2i pixels) const;
    Color Faded(Color color) const;

    void Dot(Vec2 center, float width, Color color);
    void Letter(std::string_view text, Vec2 baseline, float size, float outline, Color color);

    // The raster is null for a plain colour; otherwise `part` of it is shown.
    void Add(const Raster* raster, Rect part, Rect room, Color color, Look look);
    void Add(const Raster* raster, const SDL_Vertex (&corners)[4]);
    SDL_Vertex Corner(Vec2 place, Color color, Look look = Look::Normal, SDL_FPoint part = {}) const;

    const Kit& _kit;
    Atlas _atlas;
    Pictures _pictures;
    TextLines _lines;
    int _forgotten = 0;  // how many rasters the atlas had forgotten by the last frame

    SDL_Rect _all{};  // pixels
    Matrix _toPixels;
    SDL_Rect _clip{};
    float _alpha = 1;
    bool _grey = false;
    bool _onPixels = false;
};
