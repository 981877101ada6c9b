#pragma once

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "scene/FarmViewObject.h"

#include <string>
#include <vector>

class Director;

namespace scene {

// Lets a whole yard play one scene after another, for as long as the farm is open. Which scenes there are
// depends on its level, and on whether it has a manager. Whatever has no part in a scene is hidden.
// A yard can also wait: it then plays a scene for each product, and others while nothing happens.
class TimelineFarmAnimator final : public Component, public IProductionAnimator, public IRandomIdleAnimator {
public:
    struct TimelineVariant {
        void Visit(Fields& f);

        std::string timeline;  // a clip of the director
        int minLevel = 0;
        int maxLevel = 1000;
        int probability = 100;
    };

    void Visit(Fields& f);

    // A new manager changes the scene at once; a new level only affects the next scene.
    void UpdateCurrentTimelineVariants(bool isManagerPurchased, int farmUpgradeLevel,
                                       bool isBuildingPurchased);

    void PlayProductionStart(BuildingsViewController& views, Entity entity, float remainTime,
                             float totalTime) override;
    void PlayProductionStop() override {}
    float PlayRandomIdle(Entity entity) override;

    void PlayTimeline(const std::string& timeline);

private:
    using Variants = std::vector<TimelineVariant>;

    void Created() override;
    void PlayNext();
    float PlayOneOf(const Variants& variants, std::string_view kind);  // returns its length in seconds
    void ShowActors() const;

    Ref<FarmViewObject> _farm;
    Ref<Director> _animationDirector;
    bool _alwaysPlayProductionAnimation = true;
    bool _randomStartTimeFirstPlay = true;
    Variants _idleAnimationsDefault;
    Variants _idleAnimationsManager;
    Variants _productionAnimationsDefault;
    Variants _productionAnimationsManager;
    Variants _availableIdleAnimations;
    Variants _availableProductionAnimations;
    bool _isManagerPurchased = false;
    bool _isBuildingPurchased = false;
    bool _isFirstPlay = true;
    Random _random{GetHandle().slot};
};

class FarmViewObjectTimeline final : public FarmViewObject, public IManagerUpgradeView {
public:
    void Visit(Fields& f);

    void SetBuildingData(int level, bool isBuildingPurchased) override;
    void SetAutomationManagerPurchased(bool purchased) override;

private:
    void UpdateTimeline();

    Ref<TimelineFarmAnimator> _farmAnimatorTimeline;
    int _farmUpgradeLevel = 0;
    bool _isManagerPurchased = false;
    bool _isBuildingPurchased = false;
};

// Clouds that rise a little from time to time, one after another.
class UnicornFarmCloudFloatingController final : public Component {
public:
    struct Cloud {
        void Visit(Fields& f);

        Ref<Object> cloud;
        float amplitude = 6;  // how high it rises
        float cycleDuration = 3;
        Tween flight = {};
    };

    void Visit(Fields& f);

private:
    void Update(float deltaTime) override;

    std::vector<Cloud> _clouds;
    Vec2 _jumpFrequency{.5f, 1.5f};  // seconds until the next cloud rises
    float _timer = 0;
    Random _random{GetHandle().slot};
};

}  // namespace scene
