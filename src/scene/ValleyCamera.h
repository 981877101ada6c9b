#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Promise.h"
#include "engine/core/Turns.h"
#include "engine/stage/Camera.h"
#include "states/IFarmGuest.h"

namespace economy {
class LevelsService;
}

namespace ui {
class CameraMove;
}

namespace world {
class GameWorld;
}

namespace scene {

class StartAnimationController;
class ValleyScene;

// Keeps the camera in the valley, as far as the player has come, and shows the first farm when a level
// begins. New players see the station and the barn first. When the next place comes out of the fog, the
// camera goes there. Fingers move it while no other screen lies over the farm.
class ValleyCamera final : public IInitialise, public states::IFarmGuest {
public:
    ValleyCamera(Lifetime& scopeLife, ValleyScene& valley, ui::CameraMove& camera,
                 StartAnimationController& start, const Cameras& cameras, world::GameWorld& game,
                 economy::LevelsService& levels)
        : life(scopeLife),
          _valley(valley),
          _camera(camera),
          _start(start),
          _view(cameras.world),
          _game(game),
          _levels(levels) {}

    void OnInitialise() override;
    void FarmEntered() override;
    void FarmLeft() override;

    Lifetime& life;

private:
    void LookAtFirstFarm();
    void FollowFog(float edge);

    ValleyScene& _valley;
    ui::CameraMove& _camera;
    StartAnimationController& _start;
    const Camera& _view;
    world::GameWorld& _game;
    economy::LevelsService& _levels;
};

}  // namespace scene
