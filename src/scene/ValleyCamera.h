#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Lifetime.h"
#include "engine/core/Promise.h"
#include "engine/core/Turns.h"
#include "states/IFarmListener.h"

namespace economy {
class LevelsService;
}

namespace ui {
class CameraMove;
class CameraZoom;
}  // namespace ui

namespace world {
class GameWorld;
}

namespace scene {

class ValleyScene;

// Puts the camera at the start that the valley's data names.
class StartAnimationController final {
public:
    StartAnimationController(ui::CameraMove& move, ui::CameraZoom& zoom, const ValleyScene& valley)
        : _move(move), _zoom(zoom), _valley(valley) {}

    void PlayStartGameAnimation();

private:
    static constexpr float duration = 0;  // of a flight at the start of a town: the camera is there at once

    ui::CameraMove& _move;
    ui::CameraZoom& _zoom;
    const ValleyScene& _valley;
};

// Keeps the camera in the part of the valley that the player has reached. A level begins at the next farm to
// be bought; if there is none, at the first one. New players see the station and the barn first. When the
// next place comes out of the fog, or the tutorial ends, the camera goes there. Fingers move it while no
// other screen lies over the farm.
class ValleyCamera final : public IInitialise, public states::IFarmListener {
public:
    ValleyCamera(Lifetime& scopeLife, ValleyScene& valley, ui::CameraMove& camera,
                 StartAnimationController& start, world::GameWorld& game, economy::LevelsService& levels)
        : life(scopeLife), _valley(valley), _camera(camera), _start(start), _game(game), _levels(levels) {}

    void OnInitialise() override;
    void FarmEntered() override;
    void FarmLeft() override;

    Lifetime& life;

private:
    void LookAtFirstFarm();
    void FollowFog(float edge);
    void ShowNextFarm(float seconds);
    Vec2 KeepingStation(Vec2 view) const;

    ValleyScene& _valley;
    ui::CameraMove& _camera;
    StartAnimationController& _start;
    world::GameWorld& _game;
    economy::LevelsService& _levels;
    bool _isArrival = false;  // until the fog has told where its edge is
};

}  // namespace scene
