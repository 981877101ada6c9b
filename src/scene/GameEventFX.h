#pragma once

#include "engine/stage/ViewFiller.h"

#include <vector>

class ParticleSystem;

namespace scene {

// Turns the cart or the train to gold while an event lets it earn more.
class GameEventFX final : public Component {
public:
    void Visit(Fields& f);

    void SetGoldView(bool isEnabled);
    bool IsGolden() const { return _isEnabled; }

private:
    std::vector<Ref<Object>> _goldParts;
    OptionalRef<ParticleSystem> _fxOnDisable;
    bool _isEnabled = false;
};

}  // namespace scene
