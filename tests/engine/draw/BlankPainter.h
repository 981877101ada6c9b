#pragma once

#include "engine/draw/Painter.h"

// Paints nothing. A test overrides what it wants to know about.
struct BlankPainter : Painter {
    void Picture(std::string_view, Rect, Look, Color, float) override {}
    void Nine(std::string_view, Rect, Look, Color) override {}
    void Fill(Rect, Color) override {}
    void Ring(Vec2, float, float, float, Color) override {}
    void Line(Vec2, Vec2, float, Color) override {}
    void Shape(std::string_view, std::span<const Corner>, Look) override {}
    void Text(std::string_view, Vec2, float, Color, float) override {}
    void TextOutline(std::string_view, Vec2, float, float, Color, float) override {}
};
