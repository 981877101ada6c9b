#pragma once

#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

namespace scene {

// Shows a ruin in the place of a building until it is built, and another object from then on.
class RuinedBuildingView final : public Component, public IRuinedBuildingView {
public:
    void Visit(Fields& f);

    bool IsRuinedByDefault() const override { return _isRuinedByDefault; }
    void SetState(bool isFixed) override;

private:
    bool _isRuinedByDefault = false;
    OptionalRef<Object> _closedRootGo;
    Ref<Object> _openRootGo;
};

}  // namespace scene
