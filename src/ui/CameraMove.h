#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/core/Turns.h"

#include <optional>

class Camera;
class Touch;
struct Cameras;
struct Finger;

namespace ui {

struct CameraMoveSpec {
    float scrollSensitivity = 1;  // how far the valley moves with the finger
    float dampening = 5;          // the greater, the sooner the valley stands still after a swipe
    float multiplierScrollDelta = 1;
    float wheelSpeed = 9;  // in world units a second, for one step of the wheel
};

// Moves the world's camera: with one finger that came down on free ground, with the wheel, and to what the
// game wants to show. It always stays within the bounds.
class CameraMove final : public ILateTick {
public:
    CameraMove(Cameras& cameras, Touch& touch, const CameraMoveSpec& spec = {});

    void SetBounds(Rect bounds);  // what may be seen; a larger view may lie anywhere that covers it

    // Lets fingers move it. While the camera is on its way somewhere, this only takes effect when it arrives.
    void SetActive(bool isActive);

    // Brings the point to the middle of the screen. A new call takes over from a move that still runs, whose
    // promise fails.
    Promise<> TargetByPosition(Vec2 position, float seconds);

    // `Visit` does the same to show something, and `Return` goes back to where the player was before. The
    // camera stays instead if the player has dragged the valley meanwhile, or if it was sent somewhere else.
    Promise<> Visit(Vec2 position, float seconds);
    Promise<> Return(float seconds);

    bool IsAt(Vec2 position) const;  // or so near that it isn't worth a move

    // Whether a place in the valley is clear of the controls above and below, as far as the bounds allow.
    bool Sees(Vec2 place) const { return IsAt(ToSee(place)); }
    Vec2 ToSee(Vec2 place) const;             // the nearest position for that
    Vec2 ToSee(Vec2 place, Vec2 from) const;  // the one nearest to another position

    bool IsMoved() const { return _isMoved; }
    Signal<bool> changeMoveState;

    void OnLateTick(float seconds) override;

private:
    struct Travel {
        Vec2 from;
        Vec2 to;
        float seconds;
        float passed;
        bool isReturn;
        Deferred<> arrived;
    };

    const Finger* FindFinger() const;
    void Stay();
    void Follow(const Finger& finger, float seconds);
    void Coast(float seconds);
    void GoOn(Travel& travel, float seconds);
    void SetMoved(bool isMoved);
    Vec2 WithinBounds(Vec2 position) const;

    Camera& _camera;
    const Touch& _touch;
    const CameraMoveSpec _spec;
    std::optional<Rect> _bounds;
    std::optional<Travel> _travel;
    std::optional<Vec2> _home;  // while it visits something
    Vec2 _speed;                // of the ground under the fingers, per second
    Vec2 _dragged;              // since the finger came down
    bool _isActive = false;
    bool _isMoved = false;
    bool _returnsToCenter = false;
    float _returnsIn = 0;
};

// Both promises are also done when something else leads the camera away.
Promise<> LookAt(Lifetime& life, CameraMove& camera, Vec2 position, float seconds);
Promise<> BringIntoView(Lifetime& life, CameraMove& camera, Vec2 place, float seconds);  // if it isn't yet

}  // namespace ui
