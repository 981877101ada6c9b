#include "scene/ValleyEffects.h"

#include "definitions/Rewards.h"
#include "economy/BuildingsUpgradeController.h"
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "foundation/ObjectPool.h"
#include "managers/IManagerScenes.h"
#include "scene/BuildingEffects.h"
#include "scene/BuildingView.h"
#include "scene/CameraBounds.h"
#include "scene/TrainViewController.h"
#include "scene/ValleyScene.h"
#include "shell/FarmSoundAccentController.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Visuals.h"

namespace scene {

namespace {

constexpr float tune = .9f;  // how long the tune for a new step lasts, in seconds
// How many pies fly into the counter when a step brings some.
constexpr int fewestPies = 5;
constexpr int mostPies = 7;

}  // namespace

// The train whistles when it leaves; `sounds.json` has the shortest pause between two whistles.
void ValleyEffects::OnInitialise() {
    _upgrades.buildingOpened.Subscribe(life, [this](Entity) { ShowOpened(); });
    _upgrades.stepReached.Subscribe(life, [this](const auto& upgraded) { ShowStep(upgraded); });
    _valley.Train().departed.Subscribe(life, [this] { _sounds.Play("train_whistle"); });
}

void ValleyEffects::ShowOpened() {
    _sounds.Play("production");
    const std::size_t opened = _game.Select(All<world::BuildingViewRef, world::Opened>()).Size();
    if (opened == _game.Select<world::BuildingViewRef>().Size()) {  // the valley is complete
        const CameraBoundsVariants& bounds = _valley.CameraBounds();
        bounds.SpawnFx(_pool, bounds.Current());
    }
}

void ValleyEffects::ShowStep(const economy::BuildingUpgraded& upgraded) {
    const Entity building = upgraded.building;
    _sounds.Play("step_reached");
    const world::BuildingViewRef* place = building.Try<world::BuildingViewRef>();
    if (!place) {
        return;
    }
    const BuildingView& view = *place->buildingView;
    view.Rejoice();
    if (UpgradeToStepEffectController* effect = view.UpgradeToStepEffect()) {
        effect->TryShowUpgradeToStepVfx();
    }
    const bool isRewarded = !dynamic_cast<const definitions::FreeReward*>(upgraded.reward.get());
    const Promise<> seen = _scenes ? _scenes->ShowStep(building, upgraded.level, isRewarded) : Promise<>();
    // The animal answers when the tune is over, unless a scene has begun in which it calls.
    Tween::Sequence(view.Owner()).Wait(tune).Finished().Then(life, [this, building, seen] {
        if (!seen.Pending()) {
            _accents.PlaySound(building.Get<world::BuildingDefinition>().model->soundName);
        }
    });
    if (isRewarded) {
        seen.Then(life, [this, building, from = view.MoneyFxPos()] {
            building.Replace<world::PieRewardFX>(_random.Int(fewestPies, mostPies), from);
        });
    }
}

}  // namespace scene

template<>
Type Describe<scene::ValleyEffects>() {
    return Class<scene::ValleyEffects>("Scene.ValleyEffects")
        .Needs<Lifetime, scene::ValleyScene, economy::BuildingsUpgradeController, Sounds,
               shell::FarmSoundAccentController, IRandom, Maybe<managers::IManagerScenes>, world::GameWorld,
               foundation::ObjectPool>();
}
