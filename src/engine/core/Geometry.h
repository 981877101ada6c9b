#pragma once

#include <cmath>

// Places and sizes on the screen and in the world. x points right and y points UP everywhere; only the
// renderer flips it. Angles are degrees, counter-clockwise.

constexpr float Mix(float from, float to, float part) { return from + (to - from) * part; }

struct Vec2 {
    float x = 0;
    float y = 0;

    bool operator==(const Vec2&) const = default;
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = {x + other.x, y + other.y}; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = {x - other.x, y - other.y}; }
    constexpr Vec2& operator*=(float factor) { return *this = {x * factor, y * factor}; }
    float Length() const { return std::hypot(x, y); }
    float Degrees() const { return std::atan2(y, x) * 57.29578f; }  // its direction: 90 is upwards
};

constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
constexpr Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
constexpr Vec2 operator*(float factor, Vec2 a) { return a * factor; }
constexpr Vec2 operator/(Vec2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }

constexpr Vec2 Mix(Vec2 from, Vec2 to, float part) { return from + (to - from) * part; }

// The lesser or greater of each coordinate.
constexpr Vec2 Min(Vec2 a, Vec2 b) { return {a.x < b.x ? a.x : b.x, a.y < b.y ? a.y : b.y}; }
constexpr Vec2 Max(Vec2 a, Vec2 b) { return {a.x > b.x ? a.x : b.x, a.y > b.y ? a.y : b.y}; }

struct Vec2i {
    int x = 0;
    int y = 0;

    bool operator==(const Vec2i&) const = default;
};

constexpr Vec2i operator+(Vec2i a, Vec2i b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2i operator-(Vec2i a, Vec2i b) { return {a.x - b.x, a.y - b.y}; }

struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    bool operator==(const Vec3&) const = default;
    constexpr Vec2 Flat() const { return {x, y}; }
};

constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vec3 operator*(Vec3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }

struct Vec4 {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    bool operator==(const Vec4&) const = default;
};

// Degrees around each axis. Drawn objects turn around z alone.
struct Rotation {
    float x = 0;
    float y = 0;
    float z = 0;

    bool operator==(const Rotation&) const = default;
    Rotation Normalized() const;  // each from 0 up to 360
};

// x, y is the lower left corner.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static constexpr Rect Around(Vec2 center, Vec2 size) {
        return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }
    static constexpr Rect Between(Vec2 lower, Vec2 upper) {
        return {lower.x, lower.y, upper.x - lower.x, upper.y - lower.y};
    }

    bool operator==(const Rect&) const = default;
    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vec2 Lower() const { return {x, y}; }
    constexpr Vec2 Upper() const { return {x + width, y + height}; }
    constexpr Vec2 Size() const { return {width, height}; }
    constexpr Vec2 Center() const { return At({.5f, .5f}); }
    constexpr Vec2 At(Vec2 part) const { return {x + width * part.x, y + height * part.y}; }
    constexpr bool Empty() const { return !(width > 0 && height > 0); }
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
};

// Room that is kept free inside the edges of a rectangle.
struct Insets {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
};

constexpr Rect operator+(Rect r, Vec2 shift) { return {r.x + shift.x, r.y + shift.y, r.width, r.height}; }

// The area that both cover; its size is 0 if they don't overlap.
constexpr Rect Intersection(Rect a, Rect b) {
    const Vec2 lower = Max(a.Lower(), b.Lower());
    return Rect::Between(lower, Max(lower, Min(a.Upper(), b.Upper())));
}

// The smallest rectangle round both.
constexpr Rect Union(Rect a, Rect b) {
    return Rect::Between(Min(a.Lower(), b.Lower()), Max(a.Upper(), b.Upper()));
}

// Moves, turns, scales and mirrors. `parent * child` first does what the child says, then the parent.
struct Matrix {
    Vec2 right{1, 0};  // where a step of 1 to the right leads
    Vec2 up{0, 1};     // where a step of 1 upwards leads
    Vec2 origin;       // where 0, 0 lands

    static constexpr Matrix Move(Vec2 by) { return {.origin = by}; }
    static constexpr Matrix Scale(Vec2 by) { return {{by.x, 0}, {0, by.y}, {}}; }
    static constexpr Matrix Scale(float by) { return Scale({by, by}); }
    static Matrix Rotate(float degrees) {
        const float angle = degrees * 0.017453292f;
        const float c = std::cos(angle);
        const float s = std::sin(angle);
        return {{c, s}, {-s, c}, {}};
    }

    bool operator==(const Matrix&) const = default;
    constexpr Vec2 Turn(Vec2 step) const { return right * step.x + up * step.y; }  // a direction, not a place
    constexpr Vec2 operator*(Vec2 place) const { return origin + Turn(place); }
    constexpr Matrix operator*(const Matrix& child) const {
        return {Turn(child.right), Turn(child.up), *this * child.origin};
    }

    constexpr float Determinant() const { return right.x * up.y - right.y * up.x; }  // below 0 if it mirrors
    // There is no way back from a scale of 0: everything then lands at 0, 0.
    constexpr Matrix Inverse() const {
        const float d = Determinant();
        if (d == 0) {
            return {{}, {}, {}};
        }
        const Matrix back{{up.y / d, -right.y / d}, {-up.x / d, right.x / d}, {}};
        return {back.right, back.up, -back.Turn(origin)};
    }
};

// The smallest upright rectangle round the transformed one.
constexpr Rect Bounds(const Matrix& matrix, Rect r) {
    const Vec2 corner = matrix * r.Lower();
    const Vec2 a = matrix.right * r.width;
    const Vec2 b = matrix.up * r.height;
    return Rect::Between(corner + Min(a, {}) + Min(b, {}), corner + Max(a, {}) + Max(b, {}));
}
