#include "scene/TimelineFarmAnimator.h"

#include "engine/core/Log.h"
#include "engine/motion/Director.h"
#include "foundation/Picks.h"
#include "scene/SkeletonAnimators.h"

#include <algorithm>
#include <limits>

namespace scene {

namespace {

constexpr float latestStart = .6f;  // how far into its first scene a farm may begin: no two look alike

}  // namespace

void TimelineFarmAnimator::TimelineVariant::Visit(Fields& f) {
    f("timeline", timeline)("minLevel", minLevel)("maxLevel", maxLevel)("probability", probability);
}

void TimelineFarmAnimator::Visit(Fields& f) {
    f("farm", _farm)("animationDirector", _animationDirector);
    f("alwaysPlayProductionAnimation", _alwaysPlayProductionAnimation);
    f("randomStartTimeFirstPlay", _randomStartTimeFirstPlay);
    f("idleAnimationsDefault", _idleAnimationsDefault)("idleAnimationsManager", _idleAnimationsManager);
    f("productionAnimationsDefault", _productionAnimationsDefault);
    f("productionAnimationsManager", _productionAnimationsManager);
}

void TimelineFarmAnimator::Created() {
    _animationDirector->stopped.Subscribe(life, [this] {
        if (_alwaysPlayProductionAnimation) {
            PlayNext();
        }
    });
}

void TimelineFarmAnimator::UpdateCurrentTimelineVariants(bool isManagerPurchased, int farmUpgradeLevel,
                                                         bool isBuildingPurchased) {
    const auto at = [farmUpgradeLevel](Variants variants) {
        std::erase_if(variants, [farmUpgradeLevel](const TimelineVariant& variant) {
            return farmUpgradeLevel < variant.minLevel || farmUpgradeLevel > variant.maxLevel;
        });
        return variants;
    };
    _availableIdleAnimations = at(isManagerPurchased ? _idleAnimationsManager : _idleAnimationsDefault);
    _availableProductionAnimations =
        at(isManagerPurchased ? _productionAnimationsManager : _productionAnimationsDefault);
    const bool isChanged = isManagerPurchased != _isManagerPurchased;
    _isManagerPurchased = isManagerPurchased;
    _isBuildingPurchased = isBuildingPurchased;
    if (!_alwaysPlayProductionAnimation) {
        return;
    }
    if (!isBuildingPurchased) {
        _animationDirector->Stop();
        ShowActors();
    } else if (!_animationDirector->Playing()) {
        PlayNext();
    } else if (isChanged) {
        _animationDirector->Stop();  // and goes on with the next scene
    }
}

void TimelineFarmAnimator::PlayNext() {
    if (_isBuildingPurchased && !_availableProductionAnimations.empty()) {
        PlayOneOf(_availableProductionAnimations, "production");
    }  // else it goes on with the next update
}

float TimelineFarmAnimator::PlayOneOf(const Variants& variants, std::string_view kind) {
    constexpr float askAgain = 3;
    if (variants.empty()) {
        LogError(std::string(kind) + " animations empty for " + Owner().name);
        return askAgain;
    }
    const auto weight = [](const TimelineVariant& one) { return static_cast<float>(one.probability); };
    PlayTimeline(foundation::WeightedRandom(variants, _random, weight).timeline);
    return _animationDirector->Duration();
}

void TimelineFarmAnimator::PlayTimeline(const std::string& timeline) {
    for (const std::unique_ptr<Object>& actor : _animationDirector->Owner().Children()) {
        if (auto* skins = actor->FindInChildren<SkeletonSkinRandomizer>(Object::Inactive::Include)) {
            skins->RandomizeSkin();
        }
    }
    _animationDirector->asset = timeline;
    _animationDirector->Play();
    if (_randomStartTimeFirstPlay && std::exchange(_isFirstPlay, false)) {
        _animationDirector->SetTime(_random.Float(0, latestStart * _animationDirector->Duration()));
    }
    ShowActors();
}

void TimelineFarmAnimator::ShowActors() const {
    for (const std::unique_ptr<Object>& actor : _animationDirector->Owner().Children()) {
        actor->SetActive(_animationDirector->Leads(*actor));
    }
}

void TimelineFarmAnimator::PlayProductionStart(BuildingsViewController&, Entity, float, float) {
    _farm->BringProduct();
    if (!_alwaysPlayProductionAnimation) {
        PlayOneOf(_availableProductionAnimations, "production");
    }
}

float TimelineFarmAnimator::PlayRandomIdle(Entity) {
    if (_alwaysPlayProductionAnimation) {
        return std::numeric_limits<float>::max();
    }
    if (_animationDirector->Playing()) {
        return _animationDirector->Duration() - _animationDirector->Time();
    }
    return PlayOneOf(_availableIdleAnimations, "idle");
}

void FarmViewObjectTimeline::Visit(Fields& f) {
    FarmViewObject::Visit(f);
    f("farmAnimatorTimeline", _farmAnimatorTimeline);
}

void FarmViewObjectTimeline::SetBuildingData(int level, bool isBuildingPurchased) {
    FarmViewObject::SetBuildingData(level, isBuildingPurchased);
    _farmUpgradeLevel = level;
    _isBuildingPurchased = isBuildingPurchased;
    UpdateTimeline();
}

void FarmViewObjectTimeline::SetAutomationManagerPurchased(bool purchased) {
    _isManagerPurchased = purchased;
    UpdateTimeline();
}

void FarmViewObjectTimeline::UpdateTimeline() {
    _farmAnimatorTimeline->UpdateCurrentTimelineVariants(_isManagerPurchased, _farmUpgradeLevel,
                                                         _isBuildingPurchased);
}

void UnicornFarmCloudFloatingController::Cloud::Visit(Fields& f) {
    f("cloud", cloud)("amplitude", amplitude)("cycleDuration", cycleDuration);
}

void UnicornFarmCloudFloatingController::Visit(Fields& f) {
    f("clouds", _clouds)("jumpFrequency", _jumpFrequency);
}

void UnicornFarmCloudFloatingController::Update(float deltaTime) {
    _timer -= deltaTime;
    if (_timer > 0) {
        return;
    }
    _timer = _random.Float(_jumpFrequency.x, _jumpFrequency.y);
    std::vector<Cloud*> resting;
    for (Cloud& one : _clouds) {
        if (!one.flight.Running()) {
            resting.push_back(&one);
        }
    }
    if (resting.empty()) {
        return;
    }
    Cloud& next = *foundation::RandomItem(resting, _random);
    const Vec2 rest = next.cloud->place.position;
    const float half = next.cycleDuration / 2;
    next.flight = Tween::Sequence(*next.cloud)
                      .Then(MoveTo(*next.cloud, rest + Vec2{0, next.amplitude}, half, Ease::InOutSine))
                      .Then(MoveTo(*next.cloud, rest, half, Ease::InOutSine));
}

}  // namespace scene

template<>
Type Describe<scene::TimelineFarmAnimator>() {
    return Class<scene::TimelineFarmAnimator>("Scene.TimelineFarmAnimator");
}
template<>
Type Describe<scene::FarmViewObjectTimeline>() {
    return Class<scene::FarmViewObjectTimeline>("Scene.FarmViewObjectTimeline");
}
template<>
Type Describe<scene::UnicornFarmCloudFloatingController>() {
    return Class<scene::UnicornFarmCloudFloatingController>("Scene.UnicornFarmCloudFloatingController");
}
