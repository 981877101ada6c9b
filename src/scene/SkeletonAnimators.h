#pragma once

#include "engine/core/Random.h"
#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

#include <string>
#include <vector>

class Figure;

// For figures that stand about in a yard and play one clip after another, without states of their own. Cows,
// sheep and other farm animals have states: see `AnimalAnimators`.
namespace scene {

enum class AnimationsMode { Random, Sequence };
std::span<const EnumName> NamesOf(AnimationsMode);

// Plays one of its clips from time to time, or all of them in a row.
class RandomIdleSkeletonAnimator final : public Component, public IRandomIdleAnimator {
public:
    void Visit(Fields& f);

    float PlayRandomIdle(Entity entity) override;

private:
    void Created() override;
    void Disabled() override { Stop(); }
    void PlayCurrent();
    void Completed(const std::string& clip);
    void Stop();

    std::vector<Ref<Figure>> _animators;  // the first active one plays
    std::vector<std::string> _randomAnimations;
    AnimationsMode _mode = AnimationsMode::Random;
    Vec2 _randomIdleTime{3, 10};  // how often it moves while it rests, in seconds
    bool _isIdleOnly = false;     // the figure stays as the last clip left it
    int _currentAnimationIndex = -1;
    Random _random{GetHandle().slot};
};

// Lets such a figure eat for a while.
class SkeletonEatingAnimator final : public Component, public IEatAnimator {
public:
    void Visit(Fields& f);

    Promise<> PlayEat(Entity entity) override;

private:
    std::vector<Ref<Figure>> _animators;  // the first active one eats
    std::string _eatAnimationName;
};

// Dresses the figure beside it in one of its skins.
class SkeletonSkinRandomizer final : public Component {
public:
    void Visit(Fields& f);

    void RandomizeSkin();

private:
    void Enabled() override;

    bool _randomizeOnEnable = false;
    bool _includeDefaultSkin = false;
    Random _random{GetHandle().slot};
};

}  // namespace scene
