#pragma once

#include "engine/stage/Button.h"
#include "engine/stage/ViewFiller.h"

namespace tutorial {

// Hands each touch to a button behind it, as long as that one can be tapped.
class TouchRelay final : public Component, public ITouchable {
public:
    Ref<Button> target;

private:
    bool TakesTouch() const override { return true; }
    bool LeadsBack() const override { return target && target->leadsBack; }
    void Pressed(const Finger& finger) override;
    void Released(const Finger& finger, bool over) override;
    void TouchLost() override;
};

}  // namespace tutorial
