#pragma once

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

#include <optional>
#include <string>
#include <vector>

class Animator;

namespace scene {

// What the legs of an animal do while it rests. Only a standing animal has a shadow.
enum class LegsType { NotAvailable = -1, Hidden, Sitting, Standing };
std::span<const EnumName> NamesOf(LegsType);

// Lets an idle animal look around, shake itself and so on.
class RandomIdleStateGraphAnimator final : public Component, public IRandomIdleAnimator {
public:
    void Visit(Fields& f);

    float PlayRandomIdle(Entity entity) override;

    LegsType legsVariant = LegsType::NotAvailable;  // may change at any time

private:
    void Enabled() override { UpdateLegsState(); }
    void LateUpdate(float) override { UpdateLegsState(); }
    void UpdateLegsState();

    Ref<Animator> _animator;
    std::vector<std::string> _idles;  // triggers
    Vec2 _randomIdleTime{3, 10};      // how often an animal looks around or blinks, in seconds
    std::optional<LegsType> _legsVariantSet;
    Random _random{GetHandle().slot};
};

// Hides bees for as long as they rest.
class BeeHideOnIdle final : public Component {
public:
    void Visit(Fields& f);

private:
    void Created() override;

    std::vector<Ref<Animator>> _animators;
    std::string _idleStateName = "idle";
};

// Lets an animal of a farm eat for a while.
class StateGraphEatingAnimator final : public Component, public IEatAnimator {
public:
    void Visit(Fields& f);

    Promise<> PlayEat(Entity entity) override;

private:
    void SetEating(Entity entity, bool isEating) const;

    Ref<Animator> _animator;
    Tween _eating;
};

}  // namespace scene
