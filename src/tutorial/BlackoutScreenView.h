#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

namespace tutorial {

// Darkens the screen around what a hint points at.
class BlackoutScreenView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void ShowAround(const Object& target);

private:
    void LateUpdate(float deltaTime) override;

    Ref<Object> _hole;
    float _rim = 0;
    Ref<const Object> _target;
};

}  // namespace tutorial
