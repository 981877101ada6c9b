#pragma once

#include "engine/core/Promise.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

namespace scene {

class AbstractVfxPlayer;

// The effects of a farm that is being built.
class ConstructionEffectController final : public Component {
public:
    void Visit(Fields& f);

    void Play() const;
    void Stop() const;
    Promise<> TryShowConstructionVfx();  // one after another, each for its duration

private:
    std::vector<Ref<AbstractVfxPlayer>> _abstractVfxPlayers;
};

// The effects of a farm that an upgrade has brought to its next step.
class UpgradeToStepEffectController final : public Component {
public:
    void Visit(Fields& f);

    void TryShowUpgradeToStepVfx();  // does nothing while the effects still play
    void Stop() const;

private:
    std::vector<Ref<AbstractVfxPlayer>> _abstractVfxPlayers;
    Tween _playing;
};

}  // namespace scene
