#pragma once

#include "engine/stage/Graphic.h"

#include <vector>

namespace foundation {

// Lines that show developers where something is, in the coordinates of the object that has this component.
// Depth is not seen. Each line lasts one frame: draw what should stay in every update. A shape needs at least
// three sides. Nothing uses this class yet.
class Debug3D final : public Graphic {
public:
    float width = .04f;

    void DrawLine(Vec3 from, Vec3 to, Color color) { _next.push_back({from.Flat(), to.Flat(), color}); }
    void DrawPoint(Vec3 position, Color color, float size);  // a cross

    // Around the center in the plane of both axes, whose length is 1.
    void DrawCircle(Vec3 center, Vec3 axisX, Vec3 axisY, float r, int sides, Color color);
    void DrawArc(Vec3 center, Vec3 axisX, Vec3 axisY, float r, float fromDegrees, float toDegrees, int sides,
                 Color color);
    void DrawCylinder(Vec3 center, Vec3 axisX, Vec3 axisZ, float r, float h, int sides, Color color);

    void Draw(Painter& painter, Rect room) override;

private:
    struct Line {
        Vec2 from;
        Vec2 to;
        Color color;
    };

    void LateUpdate(float deltaTime) override;

    std::vector<Line> _next;
    std::vector<Line> _shown;
};

}  // namespace foundation
