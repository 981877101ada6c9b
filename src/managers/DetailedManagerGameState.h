#pragma once

#include "definitions/Prices.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

#include <optional>

class Clock;
class Localisation;

namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
struct FinanceNews;
enum class Deal;
}  // namespace economy

namespace notices {
class RewardNoticeController;
}

namespace offers {
class IManagerOffers;
}

namespace scene {
class BuildingsViewController;
}

namespace shell {
class DefinitionsHolder;
class IAssetProvider;
}  // namespace shell

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace managers {

class ManagerDetailedView;
class UpgradeManagerFxController;

struct ManagerDetails {
    Entity manager;
    bool enableUpgrade = false;
    int requiredLevel = 0;  // as soon as he has it, the window goes by itself
};

// One manager, and his way to the next level: cards and a price, taken together.
class DetailedManagerGameState final : public states::IGameState,
                                       public shell::IPayloadedState<ManagerDetails>,
                                       public shell::IUiWindowState,
                                       public states::IBackButtonState {
public:
    using Payload = ManagerDetails;

    DetailedManagerGameState(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                             Later<states::GameStateMachine> machine,
                             shell::ViewContainer<ManagerDetailedView> view, shell::IAssetProvider& assets,
                             economy::IFinanceProcessor& finance, economy::IPurchaseTracker& purchases,
                             economy::FinanceNews& news, scene::BuildingsViewController& buildings,
                             const Localisation& texts, Clock& clock, offers::IManagerOffers& offers,
                             Later<notices::RewardNoticeController> notices,
                             UpgradeManagerFxController& effects);

    void OnEnter(ManagerDetails details) override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void GoBack() override;

private:
    Promise<> ReturnAfterNews();
    void SetView();
    void SetUpgrade(const definitions::Price& price, int level);
    Promise<economy::Deal> TryUpgradeManager();
    void RaiseLevel(Entity manager, const definitions::Price& price);
    void Celebrate();
    Promise<> LeaveForFarm();
    void ShowOnFarm();
    float FactorOf(Entity manager) const;  // of all managers of his building

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    Later<states::GameStateMachine> _machine;
    shell::ViewContainer<ManagerDetailedView> _view;
    shell::IAssetProvider& _assets;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    economy::FinanceNews& _news;
    scene::BuildingsViewController& _buildings;
    const Localisation& _texts;
    Clock& _clock;
    offers::IManagerOffers& _offers;
    Later<notices::RewardNoticeController> _notices;
    UpgradeManagerFxController& _effects;
    ManagerDetails _shown;
    bool _isRaising = false;  // the player pays here, and Celebrate says where that leads
    bool _isDone = false;     // nothing more can be done, and the last level is still celebrated
    float _factorBefore = 0;
    std::optional<definitions::ManagersCardPrice> _missing;  // of which he was told
};

}  // namespace managers
