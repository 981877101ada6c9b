#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/stage/Button.h"
#include "managers/IManagerScenes.h"
#include "managers/NewAnimalGameState.h"
#include "managers/StepFactor.h"
#include "managers/UpgradeManagerFxController.h"
#include "managers/UpgradeManagerNoticeView.h"
#include "notices/RewardNoticeController.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

namespace managers {

constexpr double firstScene = 1.2;   // seconds in which the player sees what the tour is about
constexpr double factorIsRead = .8;  // seconds after a building's new step

class ManagerScenes final : public IManagerScenes {
public:
    ManagerScenes(Lifetime& scopeLife, world::GameWorld& game, states::GameStateMachine& machine,
                  NewAnimalGameState& newAnimal, UpgradeManagerFxController& effects,
                  shell::ViewContainer<UpgradeManagerNoticeView> notice, StepFactor& factor,
                  Later<notices::RewardNoticeController> notices, Clock& clock)
        : life(scopeLife),
          _game(game),
          _machine(machine),
          _newAnimal(newAnimal),
          _effects(effects),
          _notice(notice),
          _factor(factor),
          _notices(notices),
          _clock(clock) {}

    Promise<> Introduce(std::vector<Entity> managers) override {
        bool isSkipped = false;
        Lifetime tour(life);
        if (_notice->btnSkip) {
            _notice->btnSkip->clicked.Subscribe(tour, [&isSkipped] { isSkipped = true; });
        }
        LetTapsSkip(tour);
        std::vector<Entity> animals;
        Promise<> factors;
        while (!managers.empty()) {
            const std::vector<Entity> team = TakeTeam(managers);
            const auto animal =
                std::ranges::find_if(team, [this](Entity manager) { return CanMeet(manager); });
            if (animal != team.end()) {
                animals.push_back(*animal);
            } else if (const Promise<> shown = ShowFactorOf(team); shown.Pending()) {
                factors = shown;
            }
        }
        co_await Any(factors);  // the last one
        for (const Entity animal : animals) {
            if (isSkipped) {
                _newAnimal.Release(animal);
            } else {
                co_await LookAt(animal);
            }
        }
        _notice->wholeScreen->Owner().SetActive(false);
    }

    // Levels that were a gift are announced at the same moment, and the player reads that first.
    Promise<> ShowStep(Entity building, int level, bool isRewarded) override {
        co_await _clock.Frames(1);
        co_await _notices->DequeAll();
        if (isRewarded && IsAtFarm(building.Get<world::BuildingDefinition>().model->resourceType) &&
            _newAnimal.CheckIsAvailableEnterForBuilding(building, false)) {
            co_await CameraIsFree();
            _factor.Show(building, level);
            co_await LookAt(building);
        } else {
            ShowFactor(building, level);
        }
    }

    Lifetime& life;

private:
    static const definitions::ManagerModel& ModelOf(Entity manager) {
        return *manager.Get<world::ManagerDefinition>().model;
    }

    // The player has just tapped notices away. A tap that comes at once was meant for the last of them.
    Promise<> LetTapsSkip(Lifetime&) {
        co_await _clock.Real(firstScene);
        _notice->wholeScreen->Owner().SetActive(true);
    }

    static std::vector<Entity> TakeTeam(std::vector<Entity>& managers) {
        const auto others = std::ranges::stable_partition(
            managers, [building = ModelOf(managers.front()).resourceType](Entity manager) {
                return ModelOf(manager).resourceType == building;
            });
        std::vector<Entity> team(managers.begin(), others.begin());
        managers.erase(managers.begin(), others.begin());
        return team;
    }

    bool CanMeet(Entity manager) const {
        return IsAtFarm(ModelOf(manager).resourceType) &&
               _newAnimal.CheckIsAvailableEnterForManager(manager, true);
    }

    // Starts from the building's factor without this team.
    Promise<> ShowFactorOf(const std::vector<Entity>& team) {
        const Entity building = GetBuildingEntity(_game, ModelOf(team.front()).resourceType);
        const auto* income = building.Alive() ? building.Try<world::ManagerMultiplierIncome>() : nullptr;
        if (!income || _game.Has<world::SwitchingLevel>()) {
            return {};
        }
        double gain = 1;
        for (const Entity manager : team) {
            gain *= ModelOf(manager).GetCurrentLevelSpec(manager.Get<world::Manager>().level).multiplier;
        }
        return _effects.ShowAfterOthers(team.front(), static_cast<float>(income->currentValue / gain),
                                        income->currentValue);
    }

    // Another building's scene may have led the camera away, or do so before the player has read the factor.
    Promise<> ShowFactor(Entity building, int level) {
        Promise<> away;
        do {
            co_await CameraIsFree();
            _factor.Show(building, level);
            co_await _clock.Real(factorIsRead);
            away = CameraIsFree();
        } while (away.Pending());
    }

    Promise<> LookAt(Entity buildingOrManager) {
        co_await CameraIsFree();
        _machine.Enter<NewAnimalGameState>(buildingOrManager);
        co_await _machine.Closed<NewAnimalGameState>();
    }

    // Two scenes may be asked for at once, and each moves the camera.
    Promise<> CameraIsFree() {
        co_await _effects.Finished();
        while (_machine.IsActive<NewAnimalGameState>()) {
            co_await _machine.Closed<NewAnimalGameState>();
        }
    }

    world::GameWorld& _game;
    states::GameStateMachine& _machine;
    NewAnimalGameState& _newAnimal;
    UpgradeManagerFxController& _effects;
    shell::ViewContainer<UpgradeManagerNoticeView> _notice;
    StepFactor& _factor;
    Later<notices::RewardNoticeController> _notices;
    Clock& _clock;
};

}  // namespace managers

template<>
Type Describe<managers::ManagerScenes>() {
    return Class<managers::ManagerScenes>("Managers.ManagerScenes")
        .Is<managers::IManagerScenes>()
        .Needs<Lifetime, world::GameWorld, states::GameStateMachine, managers::NewAnimalGameState,
               managers::UpgradeManagerFxController, shell::ViewContainer<managers::UpgradeManagerNoticeView>,
               managers::StepFactor, Later<notices::RewardNoticeController>, Clock>();
}
