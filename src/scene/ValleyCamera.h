#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Turns.h"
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

class ValleyScene;

// Keeps the camera in the valley, and shows the first farm when a level begins. New players see the station
// and the barn first. Fingers move it while no other screen lies over the farm.
class ValleyCamera final : public IInitialise, public states::IFarmGuest {
public:
    ValleyCamera(Lifetime& scopeLife, ValleyScene& valley, ui::CameraMove& camera, world::GameWorld& game,
                 economy::LevelsService& levels)
        : life(scopeLife), _valley(valley), _camera(camera), _game(game), _levels(levels) {}

    void OnInitialise() override;
    void FarmEntered() override;
    void FarmLeft() override;

    Lifetime& life;

private:
    void LookAtFirstFarm();

    ValleyScene& _valley;
    ui::CameraMove& _camera;
    world::GameWorld& _game;
    economy::LevelsService& _levels;
};

}  // namespace scene
