#pragma once

#include "engine/stage/Component.h"

class Fields;

// Darkens everything behind the front-most modal window among its siblings, and lets no finger through. It
// comes and goes with the window. Its object is a plain colour that covers the screen.
//
// While one window covers another, uncovers it or takes its place, the farm stays equally dark: a second
// shade, behind the other window, adds what the first one lacks.
class ModalShade final : public Component {
public:
    void Visit(Fields& f);

private:
    void Created() override { Refresh(); }
    void LateUpdate(float deltaTime) override;
    void Refresh();
    void StandBehind(int window);

    bool _second = false;
    float _dark = 0;  // how dark the farm is
};
