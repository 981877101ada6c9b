#include "definitions/GlobalConstants.h"
#include "economy/BuildingParamController.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "foundation/ObjectPool.h"
#include "managers/IManagerScenes.h"
#include "managers/NewAnimalGameState.h"
#include "managers/UpgradeManagerFxController.h"
#include "notices/RewardNoticeController.h"
#include "scene/BuildingView.h"
#include "shell/DefinitionsHolder.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

namespace managers {

class ManagerScenes final : public IManagerScenes {
public:
    ManagerScenes(Lifetime& scopeLife, world::GameWorld& game, const economy::LevelsService& levels,
                  const shell::DefinitionsHolder& definitions, states::GameStateMachine& machine,
                  NewAnimalGameState& newAnimal, UpgradeManagerFxController& effects,
                  Later<notices::RewardNoticeController> notices, Clock& clock, foundation::ObjectPool& pool)
        : life(scopeLife),
          _game(game),
          _levels(levels),
          _definitions(definitions),
          _machine(machine),
          _newAnimal(newAnimal),
          _effects(effects),
          _notices(notices),
          _clock(clock),
          _pool(pool) {}

    bool CanMeetAnimal(Entity manager) const override {
        return _newAnimal.CheckIsAvailableEnterForManager(manager, true);
    }
    Promise<> MeetAnimal(Entity manager) override { return LookAt(manager); }
    Promise<> ShowMultiplier(Entity manager, float from, float to) override {
        return _effects.ShowManagerUpgradeFarmFx(manager, from, to);
    }

    // Levels that were a gift are announced in the same moment, and the player reads that first.
    Promise<> ShowStep(Entity building, int level, bool isRewarded) override {
        co_await _clock.Frames(1);
        co_await _notices->DequeAll();
        if (isRewarded && IsAtFarm(building.Get<world::BuildingModel>().model->resourceType) &&
            _newAnimal.CheckIsAvailableEnterForBuilding(building, false)) {
            co_await CameraIsFree();
            ShowFactor(building, level);
            co_await LookAt(building);
        } else {
            ShowFactor(building, level);
        }
    }

    Lifetime& life;

private:
    Promise<> LookAt(Entity buildingOrManager) {
        co_await CameraIsFree();
        _machine.Enter<NewAnimalGameState>(buildingOrManager);
        co_await _machine.Closed<NewAnimalGameState>();
    }

    // Two scenes may be asked for at once, and each leads it.
    Promise<> CameraIsFree() {
        co_await _effects.Finished();
        while (_machine.IsActive<NewAnimalGameState>()) {
            co_await _machine.Closed<NewAnimalGameState>();
        }
    }

    // The farm lives on under it, and so does the player's screen.
    void ShowFactor(Entity building, int level) const {
        const definitions::BaseBuildingModel& model = *building.Get<world::BuildingModel>().model;
        const definitions::BuildingStepSpec* step =
            economy::BuildingParamController::GetStepSpec(model, level);
        if (step && _game.Has<world::IncreaseFarmMultiplierAnimationAvailableShow>() &&
            _definitions.Get<definitions::GlobalConstants>().enableUpgradeBuildingMultiplier &&
            !GetManagerEntities(_game, model.resourceType, _levels.LevelType()).empty()) {
            building.Get<world::BuildingViewRef>().buildingView->ShowFactor(_pool, step->multiplier);
        }
    }

    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const shell::DefinitionsHolder& _definitions;
    states::GameStateMachine& _machine;
    NewAnimalGameState& _newAnimal;
    UpgradeManagerFxController& _effects;
    Later<notices::RewardNoticeController> _notices;
    Clock& _clock;
    foundation::ObjectPool& _pool;
};

}  // namespace managers

template<>
Type Describe<managers::ManagerScenes>() {
    return Class<managers::ManagerScenes>("Managers.ManagerScenes")
        .Is<managers::IManagerScenes>()
        .Needs<Lifetime, world::GameWorld, economy::LevelsService, shell::DefinitionsHolder,
               states::GameStateMachine, managers::NewAnimalGameState, managers::UpgradeManagerFxController,
               Later<notices::RewardNoticeController>, Clock, foundation::ObjectPool>();
}
