#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "managers/IManagerScenes.h"
#include "managers/NewAnimalGameState.h"
#include "managers/StepFactor.h"
#include "managers/UpgradeManagerFxController.h"
#include "notices/RewardNoticeController.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"

namespace managers {

class ManagerScenes final : public IManagerScenes {
public:
    ManagerScenes(Lifetime& scopeLife, states::GameStateMachine& machine, NewAnimalGameState& newAnimal,
                  UpgradeManagerFxController& effects, StepFactor& factor,
                  Later<notices::RewardNoticeController> notices, Clock& clock)
        : life(scopeLife),
          _machine(machine),
          _newAnimal(newAnimal),
          _effects(effects),
          _factor(factor),
          _notices(notices),
          _clock(clock) {}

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
            _factor.Show(building, level);
            co_await LookAt(building);
        } else {
            _factor.Show(building, level);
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

    states::GameStateMachine& _machine;
    NewAnimalGameState& _newAnimal;
    UpgradeManagerFxController& _effects;
    StepFactor& _factor;
    Later<notices::RewardNoticeController> _notices;
    Clock& _clock;
};

}  // namespace managers

template<>
Type Describe<managers::ManagerScenes>() {
    return Class<managers::ManagerScenes>("Managers.ManagerScenes")
        .Is<managers::IManagerScenes>()
        .Needs<Lifetime, states::GameStateMachine, managers::NewAnimalGameState,
               managers::UpgradeManagerFxController, managers::StepFactor,
               Later<notices::RewardNoticeController>, Clock>();
}
