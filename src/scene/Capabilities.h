#pragma once

#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

// The abilities that parts of a building have. Components of the stage implement them; the rules reach them
// through the entities of the visuals world and know nothing else of them.
namespace scene {

class BuildingsViewController;

class IRandomIdleAnimator {
public:
    virtual ~IRandomIdleAnimator() = default;
    virtual float PlayRandomIdle(Entity entity) = 0;  // seconds until the next one; 0: ask again at once
};

class IProductionStateAnimator {
public:
    virtual ~IProductionStateAnimator() = default;
    virtual void PlayProductionReady() = 0;
    virtual void PlayProductionRemoved() = 0;
};

class IProductionAnimator {
public:
    virtual ~IProductionAnimator() = default;
    virtual void PlayProductionStart(BuildingsViewController& views, Entity entity, float remainTime,
                                     float totalTime) = 0;
    virtual void PlayProductionStop() = 0;
};

class IProductionAccumulatedView {
public:
    virtual ~IProductionAccumulatedView() = default;
    virtual void UpdateAccumulatedView(double fullness) = 0;  // from 0 to 1
};

class IBuildingUpgradeView {
public:
    virtual ~IBuildingUpgradeView() = default;
    virtual void SetBuildingData(int level, bool isBuildingPurchased) = 0;
};

class IAnimalUpgradeView {
public:
    virtual ~IAnimalUpgradeView() = default;
    virtual void SetUpgraded(bool isUpgraded, bool forceUpdate) = 0;
};

class IGoldenUpgradeView {
public:
    virtual ~IGoldenUpgradeView() = default;
    virtual void SetGoldenView() = 0;
};

class IEatAnimator {
public:
    static constexpr float eatingSeconds = 1.5f;  // how long an animal eats

    virtual ~IEatAnimator() = default;
    virtual Promise<> PlayEat(Entity entity) = 0;
};

class IManagerUpgradeView {
public:
    virtual ~IManagerUpgradeView() = default;
    virtual void SetAutomationManagerPurchased(bool purchased) = 0;
};

class IRuinedBuildingView {
public:
    virtual ~IRuinedBuildingView() = default;
    virtual bool IsRuinedByDefault() const = 0;
    virtual void SetState(bool isFixed) = 0;
};

}  // namespace scene
