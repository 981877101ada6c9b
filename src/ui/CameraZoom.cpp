#include "ui/CameraZoom.h"

#include "engine/core/Needs.h"
#include "engine/motion/Ease.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Touch.h"
#include "ui/CameraTaken.h"

#include <algorithm>

namespace ui {

CameraZoom::CameraZoom(Cameras& cameras, Touch& touch, const CameraZoomSpec& spec)
    : _camera(cameras.world),
      _touch(touch),
      _spec(spec),
      _currentMaxZoom(spec.maxZoom),
      _maxCinematicZoom(spec.maxZoom) {
    SetDefaultZoom(0);
}

Promise<> CameraZoom::SetMaxZoom(float seconds) {
    _currentMaxZoom = _spec.maxZoom;
    return SetTargetZoom(_spec.maxZoom, seconds);
}

Promise<> CameraZoom::SetCinematicZoom(float seconds) {
    _currentMaxZoom = _maxCinematicZoom;
    return SetTargetZoom(_maxCinematicZoom, seconds);
}

std::optional<float> CameraZoom::TargetZoom() const {
    return _change ? std::optional(_change->to) : std::nullopt;
}

Promise<> CameraZoom::SetTargetZoom(float zoom, float seconds) {
    std::optional<Change> replaced = std::exchange(_change, std::nullopt);
    const float target = std::clamp(zoom, _spec.minZoom, _currentMaxZoom);
    _change = Change{_currentZoom, target, seconds, 0, {}};
    const Promise<> finished = _change->finished.Get();
    if (seconds <= 0) {
        GoOn(*_change, 0);
    }
    if (replaced) {
        replaced->finished.Fail(CameraTaken("The camera was told another zoom."));
    }
    return finished;
}

void CameraZoom::OnLateTick(float seconds) {
    if (_change) {
        GoOn(*_change, seconds);
    } else if (_isActive) {
        Pinch();
    }
}

void CameraZoom::GoOn(Change& change, float seconds) {
    change.passed += seconds;
    const float part = change.passed < change.seconds ? change.passed / change.seconds : 1;
    SetZoom(Mix(change.from, change.to, Eased(Ease::InOutQuad, part)));
    if (part == 1) {
        if (change.to == _spec.defaultZoom) {
            _currentMaxZoom = _spec.maxZoom;
        }
        Deferred<> finished = std::move(change.finished);
        _change.reset();
        finished.Complete();
    }
}

void CameraZoom::Pinch() {
    const std::vector<Finger>& fingers = _touch.Fingers();
    if (fingers.size() != 2) {
        return;
    }
    const float before = (fingers[0].before - fingers[1].before).Length();
    const float now = (fingers[0].position - fingers[1].position).Length();
    if (before > 0 && now > 0) {
        const Vec2 middle = (fingers[0].position + fingers[1].position) / 2;
        const Vec2 held = _camera.ScreenToWorld(middle);
        SetZoom(std::clamp(_currentZoom * before / now, _spec.minZoom, _currentMaxZoom));
        if (_spec.relative) {
            _camera.position += held - _camera.ScreenToWorld(middle);
        }
    }
}

void CameraZoom::SetZoom(float zoom) {
    if (_currentZoom != zoom) {
        _currentZoom = _camera.halfWidth = zoom;
        changeZoom.Raise(zoom);
    }
}

}  // namespace ui

template<>
Type Describe<ui::CameraZoom>() {
    return Class<ui::CameraZoom>("Ui.CameraZoom").Needs<Cameras, Touch>();
}
