#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

namespace scene {

// A gear behind the gauge, which turns while an event speeds the building up and is golden while it earns
// more.
class ProductionProgressFXView final : public Component {
public:
    void Visit(Fields& f);

    void SetGameEventAnimation(bool isActive, bool isGold);

private:
    void Created() override { SetGameEventAnimation(false, false); }

    Ref<Object> _gameEventGear;
    std::vector<Ref<Object>> _goldGear;
    Tween _turning;
};

}  // namespace scene
