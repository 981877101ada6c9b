#pragma once

#include "engine/core/Promise.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

namespace scene {

class AbstractVfxPlayer;

// What a farm shows while it is built.
class ConstructionEffectController final : public Component {
public:
    void Visit(Fields& f);

    void Play() const;
    void Stop() const;
    Promise<> TryShowConstructionVfx();  // one after another, each for its time

private:
    std::vector<Ref<AbstractVfxPlayer>> _abstractVfxPlayers;
};

// What it shows when an upgrade has led it to its next step.
class UpgradeToStepEffectController final : public Component {
public:
    void Visit(Fields& f);

    void TryShowUpgradeToStepVfx();  // once at a time
    void Stop() const;

private:
    std::vector<Ref<AbstractVfxPlayer>> _abstractVfxPlayers;
    Tween _playing;
};

}  // namespace scene
