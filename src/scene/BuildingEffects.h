#pragma once

#include "engine/core/Promise.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

namespace scene {

class AbstractVfxPlayer;

// What a farm shows while it is being built.
class ConstructionEffectController final : public Component {
public:
    void Visit(Fields& f);

    void Play() const;
    void Stop() const;
    Promise<> TryShowConstructionVfx();  // one after another, each for its duration

private:
    std::vector<Ref<AbstractVfxPlayer>> _abstractVfxPlayers;
};

// What a farm shows when an upgrade has brought it to its next step.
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
