#include "foundation/Debug3D.h"

#include <utility>

namespace foundation {

namespace {

constexpr int leastSides = 3;

Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

Vec3 OnCircle(Vec3 center, Vec3 axisX, Vec3 axisY, float r, float degrees) {
    const Vec2 place = Matrix::Rotate(degrees).right * r;
    return center + axisX * place.x + axisY * place.y;
}

}  // namespace

void Debug3D::DrawPoint(Vec3 position, Color color, float size) {
    for (const Vec3 half : {Vec3{size / 2, 0, 0}, Vec3{0, size / 2, 0}, Vec3{0, 0, size / 2}}) {
        DrawLine(position - half, position + half, color);
    }
}

void Debug3D::DrawCircle(Vec3 center, Vec3 axisX, Vec3 axisY, float r, int sides, Color color) {
    DrawArc(center, axisX, axisY, r, 0, 360, sides, color);
}

void Debug3D::DrawArc(Vec3 center, Vec3 axisX, Vec3 axisY, float r, float fromDegrees, float toDegrees,
                      int sides, Color color) {
    const float step = (toDegrees - fromDegrees) / static_cast<float>(sides);
    for (int i = 0; i < sides && sides >= leastSides && step > 0; ++i) {
        const float degrees = fromDegrees + step * static_cast<float>(i);
        DrawLine(OnCircle(center, axisX, axisY, r, degrees),
                 OnCircle(center, axisX, axisY, r, degrees + step), color);
    }
}

void Debug3D::DrawCylinder(Vec3 center, Vec3 axisX, Vec3 axisZ, float r, float h, int sides, Color color) {
    const Vec3 height = Cross(axisZ, axisX) * h;
    DrawCircle(center, axisX, axisZ, r, sides, color);
    DrawCircle(center + height, axisX, axisZ, r, sides, color);
    for (int i = 0; i < sides && sides >= leastSides; ++i) {
        const float degrees = 360 * static_cast<float>(i) / static_cast<float>(sides);
        const Vec3 bottom = OnCircle(center, axisX, axisZ, r, degrees);
        DrawLine(bottom, bottom + height, color);
    }
}

void Debug3D::Draw(Painter& painter, Rect) {
    for (const Line& line : _shown) {
        painter.Line(line.from, line.to, width, line.color);
    }
}

void Debug3D::LateUpdate(float) { _shown = std::exchange(_next, {}); }

}  // namespace foundation
