#pragma once

#include "engine/stage/ViewFiller.h"

#include <string_view>
#include <vector>

class Label;

namespace scene {

// The label that says how many goods a building or the cart holds. `BuildingProductionSystems` writes it.
class ProductionAccumulateView final : public Component {
public:
    void Visit(Fields& f);

    void SetAccumulatedResources(std::string_view label) const;
    void SetUniqueMode(bool isUnique) const;

private:
    void Created() override;

    std::vector<Ref<Label>> _texts;
    OptionalRef<Object> _normalView;
    OptionalRef<Object> _uniqueView;
};

}  // namespace scene
