#pragma once

#include "engine/draw/Painter.h"

// Passes all drawing on unchanged. A derived class overrides what it wants to change on the way.
class PaintFilter : public Painter {
public:
    explicit PaintFilter(Painter& behind) : next(behind) {}

    void Picture(std::string_view name, Rect room, Look look, Color color, float degrees) override {
        next.Picture(name, room, look, color, degrees);
    }
    void Nine(std::string_view name, Rect room, Look look, Color color) override {
        next.Nine(name, room, look, color);
    }
    void Fill(Rect room, Color color) override { next.Fill(room, color); }
    void Ring(Vec2 center, float radius, float width, float part, Color color) override {
        next.Ring(center, radius, width, part, color);
    }
    void Line(Vec2 from, Vec2 to, float width, Color color) override { next.Line(from, to, width, color); }
    void Shape(std::string_view picture, std::span<const Corner> triangles, Look look) override {
        next.Shape(picture, triangles, look);
    }
    void Text(std::string_view text, Vec2 baseline, float size, Color color, float degrees) override {
        next.Text(text, baseline, size, color, degrees);
    }
    void TextOutline(std::string_view text, Vec2 baseline, float size, float outline, Color color,
                     float degrees) override {
        next.TextOutline(text, baseline, size, outline, color, degrees);
    }

protected:
    Painter& next;
};
