#pragma once

#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

namespace scene {

// What stands in the place of a building, before and after it is built.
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
