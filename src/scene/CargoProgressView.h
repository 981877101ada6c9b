#pragma once

#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

#include <vector>

namespace scene {

// Crates beside the barn and goods on the train, which appear one after another as the load grows. The view
// of each wagon calls its goods `cargo`.
class CargoProgressView final : public Component, public IProductionAccumulatedView {
public:
    void Visit(Fields& f);

    void UpdateAccumulatedView(double fullness) override;

private:
    void Created() override;
    void SetVisibleCount(int count, bool animated);

    std::vector<Ref<Object>> _cargoViews;
    std::vector<Ref<Object>> _wagons;
    int _visibleCount = -1;
};

}  // namespace scene
