#include "engine/stage/Camera.h"

#include "engine/stage/Object.h"

Vec2 Camera::ScreenToLocal(const Object& object, Vec2 place) const {
    return object.ToRoot().Inverse() * ScreenToWorld(place);
}

void Cameras::SetScreen(Vec2 size) {
    for (Camera* camera : {&world, &ui, &overlay}) {
        camera->screen = size;
    }
    ui.halfWidth = overlay.halfWidth = size.x / 2;
}
