#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/core/Turns.h"

#include <optional>

class Camera;
class Touch;
struct Cameras;

namespace ui {

// A zoom is half the width of what the camera sees, in world units.
struct CameraZoomSpec {
    float defaultZoom = 8;  // with which a town begins
    float minZoom = 5;      // how near the camera comes, at most
    float maxZoom = 12;     // how far it zooms out, at most
    bool relative = false;  // two fingers keep what lies between them in its place
};

// Lets the world's camera see more or less. Players can't zoom: nobody calls `SetActive`, so two fingers do
// nothing, and the mouse wheel moves the camera (`CameraMove`).
class CameraZoom final : public ILateTick {
public:
    CameraZoom(Cameras& cameras, Touch& touch, const CameraZoomSpec& spec = {});

    // Within the limits. Another call takes over from one that still runs, whose promise fails.
    Promise<> SetTargetZoom(float zoom, float seconds);
    Promise<> SetDefaultZoom(float seconds) { return SetTargetZoom(_spec.defaultZoom, seconds); }
    Promise<> SetMaxZoom(float seconds);
    Promise<> SetCinematicZoom(float seconds);  // beyond the usual limit, until the default is back
    void ChangeMaxZoomValue(float zoom) { _maxCinematicZoom = zoom; }  // for `SetCinematicZoom`

    void SetActive(bool isActive) { _isActive = isActive; }  // lets two fingers zoom

    float CurrentZoom() const { return _currentZoom; }
    std::optional<float> TargetZoom() const;  // while it is on its way there
    bool IsTweening() const { return _change.has_value(); }
    Signal<float> changeZoom;

    void OnLateTick(float seconds) override;

private:
    struct Change {
        float from;
        float to;
        float seconds;
        float passed;
        Deferred<> finished;
    };

    void GoOn(Change& change, float seconds);
    void Pinch();
    void SetZoom(float zoom);

    Camera& _camera;
    const Touch& _touch;
    const CameraZoomSpec _spec;
    float _currentZoom = 0;
    float _currentMaxZoom;
    float _maxCinematicZoom;
    std::optional<Change> _change;
    bool _isActive = false;
};

}  // namespace ui
