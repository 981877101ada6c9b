#pragma once

#include "definitions/Prices.h"
#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "engine/entity/Entity.h"
#include "managers/IManagersScreen.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class Clock;
class Localisation;

namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy

namespace shell {
class FarmSoundAccentController;
}

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace managers {

class BuildingManagersView;
class ShopManagerItemView;
class StaffCards;

// Shows who works for one building. The button hires the manager who lets it run by itself, or leads to this
// manager's upgrade.
class BuildingManagersGameState final : public states::IGameState,
                                        public shell::IPayloadedState<Entity>,
                                        public shell::IUiWindowState,
                                        public IManagersScreen {
public:
    BuildingManagersGameState(world::GameWorld& game, Later<states::GameStateMachine> machine,
                              shell::ViewContainer<BuildingManagersView> view, StaffCards& cards,
                              economy::IFinanceProcessor& finance, economy::IPurchaseTracker& purchases,
                              shell::FarmSoundAccentController& accents, const Localisation& texts,
                              Clock& clock)
        : _game(game),
          _machine(machine),
          _view(view),
          _cards(cards),
          _finance(finance),
          _purchases(purchases),
          _accents(accents),
          _texts(texts),
          _clock(clock) {}

    void ShowManagersOf(Entity building) override;

    void OnEnter(Entity building) override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack();
    Entity FirstManager() const;  // who lets the building run by itself
    void Follow(Lifetime& staff);
    void Fill();
    void ShowHireButton(Entity manager);
    bool CanHire(Entity manager) const;
    Promise<> Hire();
    Promise<> Welcome();
    void Press();

    world::GameWorld& _game;
    Later<states::GameStateMachine> _machine;
    shell::ViewContainer<BuildingManagersView> _view;
    StaffCards& _cards;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    shell::FarmSoundAccentController& _accents;
    const Localisation& _texts;
    Clock& _clock;
    Entity _building;
    Phase _staff;                     // until somebody is hired
    Phase _offer;                     // what the button offers
    definitions::Price _price;        // for hiring FirstManager
    Ref<ShopManagerItemView> _card;   // of FirstManager
    bool _hiresAfterUpgrade = false;  // the player has left to raise the manager to the required level
};

}  // namespace managers
