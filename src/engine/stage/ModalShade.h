#pragma once

#include "engine/stage/Component.h"

// Darkens everything behind the front-most modal window among its siblings, and keeps fingers from it. It
// comes and goes with the window. Its object is a plain colour that covers the screen.
class ModalShade final : public Component {
private:
    void Created() override { Refresh(); }
    void LateUpdate(float deltaTime) override;
    void Refresh();
};
