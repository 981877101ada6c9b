#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class Clock;

namespace notices {
class RewardNoticeController;
}

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace managers {

class DetailedManagerMediator;
class ManagerDetailedView;
class ManagerPromotion;
class UpgradeManagerFxController;

struct ManagerDetails {
    Entity manager;
    bool enableUpgrade = false;
    int requiredLevel = 0;  // once the manager has it, the window closes by itself
};

// One manager, and the way to the next level: cards and a price, taken together.
class DetailedManagerGameState final : public states::IGameState,
                                       public shell::IPayloadedState<ManagerDetails>,
                                       public shell::IUiWindowState {
public:
    using Payload = ManagerDetails;

    DetailedManagerGameState(world::GameWorld& game, Later<states::GameStateMachine> machine,
                             shell::ViewContainer<ManagerDetailedView> view, DetailedManagerMediator& details,
                             ManagerPromotion& promotion, UpgradeManagerFxController& effects,
                             Later<notices::RewardNoticeController> notices, Clock& clock)
        : _game(game),
          _machine(machine),
          _view(view),
          _details(details),
          _promotion(promotion),
          _effects(effects),
          _notices(notices),
          _clock(clock) {}

    void OnEnter(ManagerDetails details) override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack();
    Promise<> ReturnAfterNews();
    Promise<> TryUpgradeManager();
    Promise<> LeaveForFarm();
    void ShowOnFarm();
    float FactorOf(Entity manager) const;  // of all managers of the same building

    world::GameWorld& _game;
    Later<states::GameStateMachine> _machine;
    shell::ViewContainer<ManagerDetailedView> _view;
    DetailedManagerMediator& _details;
    ManagerPromotion& _promotion;
    UpgradeManagerFxController& _effects;
    Later<notices::RewardNoticeController> _notices;
    Clock& _clock;
    ManagerDetails _shown;
    bool _isDone = false;  // nothing more can be done, and the last level is still being celebrated
    float _factorBefore = 0;
};

}  // namespace managers
