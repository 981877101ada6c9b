#include "scene/TimelineFarmAnimator.h"

#include "engine/motion/Director.h"
#include "foundation/Picks.h"

#include <algorithm>

namespace scene {

namespace {

constexpr float latestStart = .6f;  // of the first scene: no two farms begin alike

}  // namespace

void TimelineFarmAnimator::TimelineVariant::Visit(Fields& f) {
    f("timeline", timeline)("minLevel", minLevel)("maxLevel", maxLevel)("probability", probability);
}

void TimelineFarmAnimator::Visit(Fields& f) {
    f("farm", _farm)("animationDirector", _animationDirector);
    f("productionAnimationsDefault", _productionAnimationsDefault);
    f("productionAnimationsManager", _productionAnimationsManager);
}

void TimelineFarmAnimator::Created() {
    _animationDirector->stopped.Subscribe(life, [this] { PlayNext(); });
}

void TimelineFarmAnimator::UpdateCurrentTimelineVariants(bool isManagerPurchased, int farmUpgradeLevel,
                                                         bool isBuildingPurchased) {
    _available = isManagerPurchased ? _productionAnimationsManager : _productionAnimationsDefault;
    std::erase_if(_available, [farmUpgradeLevel](const TimelineVariant& variant) {
        return farmUpgradeLevel < variant.minLevel || farmUpgradeLevel > variant.maxLevel;
    });
    const bool isChanged = isManagerPurchased != _isManagerPurchased;
    _isManagerPurchased = isManagerPurchased;
    _isBuildingPurchased = isBuildingPurchased;
    if (!_animationDirector->Playing()) {
        PlayNext();
    } else if (isChanged || !isBuildingPurchased) {
        _animationDirector->Stop();
    }
}

void TimelineFarmAnimator::PlayNext() {
    if (!_isBuildingPurchased || _available.empty()) {
        return;  // it goes on with the next update
    }
    const auto weight = [](const TimelineVariant& one) { return static_cast<float>(one.probability); };
    _animationDirector->asset = foundation::WeightedRandom(_available, _random, weight).timeline;
    _animationDirector->Play();
    if (std::exchange(_isFirstPlay, false)) {
        _animationDirector->SetTime(_random.Float(0, latestStart * _animationDirector->Duration()));
    }
}

void TimelineFarmAnimator::PlayProductionStart(BuildingsViewController&, Entity, float, float) {
    _farm->BringProduct();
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

void FloatingClouds::Visit(Fields& f) {
    f("clouds", _clouds)("amplitude", _amplitude)("cycleDuration", _cycleDuration);
    f("jumpFrequency", _jumpFrequency);
}

void FloatingClouds::Update(float deltaTime) {
    _timer -= deltaTime;
    if (_timer > 0 || _clouds.empty()) {
        return;
    }
    _timer = _random.Float(_jumpFrequency.x, _jumpFrequency.y);
    const int last = static_cast<int>(_clouds.size()) - 1;
    Tween& flight = _flights[static_cast<std::size_t>(_random.Int(0, last))];
    if (!flight.Running()) {
        Object& cloud = *_clouds[static_cast<std::size_t>(&flight - _flights.data())];
        const Vec2 rest = cloud.place.position;
        flight = Tween::Sequence(cloud)
                     .Then(MoveTo(cloud, rest + Vec2{0, _amplitude}, _cycleDuration / 2, Ease::InOutSine))
                     .Then(MoveTo(cloud, rest, _cycleDuration / 2, Ease::InOutSine));
    }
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
Type Describe<scene::FloatingClouds>() {
    return Class<scene::FloatingClouds>("Scene.FloatingClouds");
}
