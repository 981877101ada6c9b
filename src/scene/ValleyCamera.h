#pragma once

#include "engine/core/Turns.h"

namespace ui {
class CameraMove;
}

namespace world {
class GameWorld;
}

namespace scene {

class ValleyScene;

// Keeps the camera in the valley, and shows the first farm when a level begins. New players see the station
// and the barn first.
class ValleyCamera final : public IInitialise {
public:
    ValleyCamera(ValleyScene& valley, ui::CameraMove& camera, const world::GameWorld& game)
        : _valley(valley), _camera(camera), _game(game) {}

    void OnInitialise() override;

private:
    ValleyScene& _valley;
    ui::CameraMove& _camera;
    const world::GameWorld& _game;
};

}  // namespace scene
