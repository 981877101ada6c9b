#include "ui/CameraMove.h"

#include "engine/core/Needs.h"
#include "engine/motion/Ease.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Touch.h"
#include "ui/CameraTaken.h"

#include <algorithm>
#include <cmath>

namespace ui {

namespace {

constexpr float movesFrom = .1f;               // in world units a frame: less is not yet a move
constexpr float returnToCenterSpeed = 7.5f;    // at which a camera that was dragged aside returns to the road
constexpr float returnToCenterDelay = .0618f;  // in seconds, after the finger was lifted
constexpr float returnToCenterFrom = .2f;      // how far it must have been dragged
constexpr float atRest = .01f;                 // in world units a second
constexpr float nearEnough = .3f;              // in world units; less is no reason to move

float ClampRange(float value, float from, float to) {
    return std::clamp(value, std::min(from, to), std::max(from, to));
}

}  // namespace

CameraMove::CameraMove(Cameras& cameras, Touch& touch, const CameraMoveSpec& spec)
    : _camera(cameras.world), _touch(touch), _spec(spec) {
    _camera.position.x = 0;
}

void CameraMove::SetBounds(Rect bounds) {
    _bounds = bounds;
    _camera.position = WithinBounds(_camera.position);
}

void CameraMove::SetActive(bool isActive) {
    SetMoved(_travel.has_value());
    _isActive = isActive;
}

Promise<> CameraMove::TargetByPosition(Vec2 position, float seconds) {
    _home.reset();
    _returnsToCenter = false;
    _speed = {};
    std::optional<Travel> replaced = std::exchange(_travel, std::nullopt);
    Promise<> arrived;
    if (seconds > 0) {
        _travel = Travel{_camera.position, position, seconds, 0, false, {}};
        arrived = _travel->arrived.Get();
    } else {
        _camera.position = position;
        _camera.position = WithinBounds(_camera.position);
    }
    SetMoved(seconds > 0);
    if (replaced) {
        replaced->arrived.Fail(CameraTaken("The camera was sent somewhere else."));
    }
    return arrived;
}

Promise<> CameraMove::Visit(Vec2 position, float seconds) {
    const Vec2 heading = _travel ? _travel->to : _camera.position;
    const Vec2 home = _home.value_or(heading);  // several visits may follow each other
    const Promise<> arrived = TargetByPosition(position, seconds);
    _home = home;
    return arrived;
}

Promise<> CameraMove::Return(float seconds) {
    if (!_home) {
        return {};
    }
    const Vec2 home = *_home;
    const Promise<> arrived = TargetByPosition(home, seconds);
    if (_travel) {
        _travel->isReturn = true;
        _home = home;
    }
    return arrived;
}

void CameraMove::Stay() {
    _home.reset();
    if (std::optional<Travel> back = std::exchange(_travel, std::nullopt)) {
        back->arrived.Complete();
    }
}

Vec2 CameraMove::ToSee(Vec2 place) const { return ToSee(place, _camera.position); }

bool CameraMove::IsAt(Vec2 position) const { return (position - _camera.position).Length() < nearEnough; }

Vec2 CameraMove::ToSee(Vec2 place, Vec2 from) const {
    constexpr float above = 6.8f;  // world units that controls cover at the edge of the screen
    constexpr float below = 3.9f;
    const float half = _camera.HalfHeight();
    const float height = std::clamp(from.y, place.y - half + above, place.y + half - below);
    return WithinBounds({from.x, height});
}

Promise<> LookAt(Lifetime&, CameraMove& camera, Vec2 position, float seconds) {
    co_await Any(camera.TargetByPosition(position, seconds));
}

Promise<> BringIntoView(Lifetime& life, CameraMove& camera, Vec2 place, float seconds) {
    return camera.Sees(place) ? Promise<>() : LookAt(life, camera, camera.ToSee(place), seconds);
}

// A finger can't stop the camera on a flight to something, only on its way back.
void CameraMove::OnLateTick(float seconds) {
    const Finger* finger = _isActive ? FindFinger() : nullptr;
    if (finger && finger->drags && (!_travel || _travel->isReturn)) {
        Stay();
    }
    if (_travel) {
        GoOn(*_travel, seconds);
    } else if (finger) {
        Follow(*finger, seconds);
    } else {
        if (_isActive) {
            _dragged = {};
            if (_touch.WorldWheel() != 0) {
                Stay();
                _speed = {0, -_touch.WorldWheel() * _spec.wheelSpeed};
            }
        }
        SetMoved(false);
        Coast(seconds);
    }
    _camera.position = WithinBounds(_camera.position);
}

// Two fingers don't move the camera, nor does one that came down on a button.
const Finger* CameraMove::FindFinger() const {
    const Finger* only = nullptr;
    for (const Finger& finger : _touch.Fingers()) {
        if (!finger.overUi) {
            if (only) {
                return nullptr;
            }
            only = &finger;
        }
    }
    return only;
}

void CameraMove::Follow(const Finger& finger, float seconds) {
    const Vec2 moved = _camera.ScreenToWorld(finger.position) - _camera.ScreenToWorld(finger.before);
    _dragged += moved;
    _camera.position -= moved * _spec.scrollSensitivity;
    if (moved.Length() > movesFrom) {
        SetMoved(true);
    }
    if (finger.lifted) {
        return;  // the valley runs on with the speed of the frame before
    }
    _speed = seconds > 0 ? moved * (_spec.multiplierScrollDelta / seconds) : Vec2{};
    if (_dragged.Length() > returnToCenterFrom) {
        _returnsToCenter = true;
        _returnsIn = returnToCenterDelay;
    }
}

void CameraMove::Coast(float seconds) {
    if (_returnsToCenter) {
        if (_returnsIn > 0) {
            _returnsIn -= seconds;
        } else {
            const float step = returnToCenterSpeed * seconds;
            _camera.position.x -= std::clamp(_camera.position.x, -step, step);
            _returnsToCenter = _camera.position.x != 0;
        }
    }
    _camera.position -= _speed * seconds;
    _speed *= std::exp(-_spec.dampening * seconds);
    if (_speed.Length() < atRest) {
        _speed = {};
    }
}

void CameraMove::GoOn(Travel& travel, float seconds) {
    travel.passed += seconds;
    const float part = std::min(travel.passed / travel.seconds, 1.f);
    _camera.position = Mix(travel.from, travel.to, Eased(Ease::InOutQuad, part));
    if (part == 1) {
        _camera.position = WithinBounds(_camera.position);
        if (travel.isReturn) {
            _home.reset();
        }
        Deferred<> arrived = std::move(travel.arrived);
        _travel.reset();
        SetMoved(false);
        arrived.Complete();
    }
}

void CameraMove::SetMoved(bool isMoved) {
    if (_isMoved != isMoved) {
        _isMoved = isMoved;
        changeMoveState.Raise(isMoved);
    }
}

Vec2 CameraMove::WithinBounds(Vec2 position) const {
    if (!_bounds) {
        return position;
    }
    const Vec2 half{_camera.halfWidth, _camera.HalfHeight()};
    return {ClampRange(position.x, _bounds->x + half.x, _bounds->Right() - half.x),
            ClampRange(position.y, _bounds->y + half.y, _bounds->Top() - half.y)};
}

}  // namespace ui

template<>
Type Describe<ui::CameraMove>() {
    return Class<ui::CameraMove>("Ui.CameraMove").Needs<Cameras, Touch>();
}
