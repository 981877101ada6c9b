#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"
#include "states/IGameState.h"

class Localisation;

namespace notices {
class NoticeRewardScreen;
}

namespace states {
class GameStateMachine;
}

namespace tutorial {
class ITutorial;
}

namespace world {
class GameWorld;
}

namespace managers {

class ManagersItemViewFactory;
class UpgradeManagerFxController;

// Celebrates a manager's new level, first as a card and then on his farm.
class UpgradeManagerGameState final : public states::IGameState, public shell::IPayloadedState<Entity> {
public:
    static constexpr Traits traits = IgnoreInHistory;

    UpgradeManagerGameState(world::GameWorld& game, Later<states::GameStateMachine> machine,
                            notices::NoticeRewardScreen& notice, ManagersItemViewFactory& cards,
                            UpgradeManagerFxController& effects, const tutorial::ITutorial& tutorial,
                            const Localisation& texts);

    void OnEnter(Entity manager) override;
    void OnExit() override;

private:
    bool ShowCard(Entity manager);
    Promise<> Celebrate(Entity manager);
    Promise<> ShowOnFarm(Entity manager) const;

    world::GameWorld& _game;
    Later<states::GameStateMachine> _machine;
    notices::NoticeRewardScreen& _notice;
    ManagersItemViewFactory& _cards;
    UpgradeManagerFxController& _effects;
    const tutorial::ITutorial& _tutorial;
    const Localisation& _texts;
};

}  // namespace managers
