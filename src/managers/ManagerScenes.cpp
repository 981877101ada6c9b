#include "definitions/GlobalConstants.h"
#include "economy/BuildingParamController.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "managers/IManagerScenes.h"
#include "managers/NewAnimalGameState.h"
#include "managers/UpgradeManagerFxController.h"
#include "notices/RewardNoticeController.h"
#include "shell/DefinitionsHolder.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

namespace managers {

class ManagerScenes final : public IManagerScenes {
public:
    ManagerScenes(Lifetime& scopeLife, world::GameWorld& game, const economy::LevelsService& levels,
                  const shell::DefinitionsHolder& definitions, states::GameStateMachine& machine,
                  NewAnimalGameState& newAnimal, UpgradeManagerFxController& effects,
                  Later<notices::RewardNoticeController> notices, Clock& clock)
        : life(scopeLife),
          _game(game),
          _levels(levels),
          _definitions(definitions),
          _machine(machine),
          _newAnimal(newAnimal),
          _effects(effects),
          _notices(notices),
          _clock(clock) {}

    bool CanMeetAnimal(Entity manager) const override {
        return _newAnimal.CheckIsAvailableEnterForManager(manager, true);
    }
    Promise<> MeetAnimal(Entity manager) override {
        co_await LookAt(manager);
        _newAnimal.TakeSkip();
    }
    Promise<> ShowMultiplier(Entity manager, float from, float to) override {
        return _effects.ShowManagerUpgradeFarmFx(manager, from, to);
    }

    Promise<> ShowStep(Entity building, int level, bool isRewarded) override {
        const Promise<> met = MeetAnimals(building, isRewarded);
        ShowFactor(met, building, level);
        return met;
    }

    Lifetime& life;

private:
    // Levels that were a gift are announced in the same moment, and the player reads that first.
    Promise<> MeetAnimals(Entity building, bool isRewarded) {
        co_await _clock.Frames(1);
        co_await _notices->DequeAll();
        if (isRewarded && IsAtFarm(building.Get<world::BuildingModel>().model->resourceType) &&
            _newAnimal.CheckIsAvailableEnterForBuilding(building, false)) {
            co_await LookAt(building);
        }
    }

    // Not while the factor of another farm is shown: both lead the camera.
    Promise<> LookAt(Entity buildingOrManager) {
        co_await _effects.Finished();
        _machine.Enter<NewAnimalGameState>(buildingOrManager);
        co_await _machine.Closed<NewAnimalGameState>();
    }

    Promise<> ShowFactor(Promise<> met, Entity building, int level) {
        co_await met;
        if (_newAnimal.TakeSkip()) {
            co_return;  // he has seen enough of this step
        }
        const definitions::BaseBuildingModel& model = *building.Get<world::BuildingModel>().model;
        const auto managers = GetManagerEntities(_game, model.resourceType, _levels.LevelType());
        const definitions::BuildingStepSpec* step =
            economy::BuildingParamController::GetStepSpec(model, level);
        if (!managers.empty() && step &&
            _definitions.Get<definitions::GlobalConstants>().enableUpgradeBuildingMultiplier) {
            co_await _effects.ShowBuildingUpgradeFx(managers.front(), step->multiplier);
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
};

}  // namespace managers

template<>
Type Describe<managers::ManagerScenes>() {
    return Class<managers::ManagerScenes>("Managers.ManagerScenes")
        .Is<managers::IManagerScenes>()
        .Needs<Lifetime, world::GameWorld, economy::LevelsService, shell::DefinitionsHolder,
               states::GameStateMachine, managers::NewAnimalGameState, managers::UpgradeManagerFxController,
               Later<notices::RewardNoticeController>, Clock>();
}
