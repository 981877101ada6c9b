#pragma once

#include "engine/core/Geometry.h"

class Object;

inline constexpr Vec2 designSize{540, 960};  // of the screen that the interface is drawn for

// The part of a scene that the screen shows. Places on the screen are measured in logical units from its
// lower left corner. The visible width is the same on every shape of screen; the height follows.
class Camera {
public:
    explicit Camera(float width) : halfWidth(width / 2) {}

    Vec2 position;
    float halfWidth;
    bool on = true;     // when off, nothing of its scene is drawn or can be touched
    Vec2 screen{1, 1};  // its size; the loop updates it whenever it changes

    float Aspect() const { return screen.x / screen.y; }
    float HalfHeight() const { return halfWidth / Aspect(); }
    Rect Visible() const { return Rect::Around(position, {2 * halfWidth, 2 * HalfHeight()}); }

    Matrix ToScreen() const {
        return Matrix::Move(screen / 2) * Matrix::Scale(screen.x / 2 / halfWidth) * Matrix::Move(-position);
    }
    Vec2 WorldToScreen(Vec2 place) const { return ToScreen() * place; }
    Vec2 ScreenToWorld(Vec2 place) const { return ToScreen().Inverse() * place; }
    Vec2 ScreenToLocal(const Object& object, Vec2 place) const;
};

// The three cameras for the three roots of every scene.
struct Cameras {
    Camera world{16};
    Camera ui{designSize.x};
    Camera overlay{designSize.x};

    // Maps a place in the valley to the place in the interface that lies over it.
    Matrix WorldToUi() const { return ui.ToScreen().Inverse() * world.ToScreen(); }

    // The screen is at least as wide and high as the design; a larger one gives the interface more room.
    void SetScreen(Vec2 size);
};
