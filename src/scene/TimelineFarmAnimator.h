#pragma once

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "scene/FarmViewObject.h"

#include <string>
#include <vector>

class Director;

namespace scene {

// Lets a whole yard play one scene after another, for as long as the farm is open. Which ones there are
// depends on its level, and on whether somebody looks after it.
class TimelineFarmAnimator final : public Component, public IProductionAnimator {
public:
    struct TimelineVariant {
        void Visit(Fields& f);

        std::string timeline;  // a clip of the director
        int minLevel = 0;
        int maxLevel = 1000;
        int probability = 100;
    };

    void Visit(Fields& f);

    // A new manager changes the scene at once, a new level the next one.
    void UpdateCurrentTimelineVariants(bool isManagerPurchased, int farmUpgradeLevel,
                                       bool isBuildingPurchased);

    void PlayProductionStart(BuildingsViewController& views, Entity entity, float remainTime,
                             float totalTime) override;
    void PlayProductionStop() override {}

private:
    void Created() override;
    void PlayNext();

    Ref<FarmViewObject> _farm;
    Ref<Director> _animationDirector;
    std::vector<TimelineVariant> _productionAnimationsDefault;
    std::vector<TimelineVariant> _productionAnimationsManager;
    std::vector<TimelineVariant> _available;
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
class FloatingClouds final : public Component {
public:
    void Visit(Fields& f);

private:
    void Created() override { _flights.resize(_clouds.size()); }
    void Update(float deltaTime) override;

    std::vector<Ref<Object>> _clouds;
    std::vector<Tween> _flights;  // of each
    float _amplitude = 6;
    float _cycleDuration = 3;
    Vec2 _jumpFrequency{.5f, 1.5f};
    float _timer = 0;
    Random _random{GetHandle().slot};
};

}  // namespace scene
