#pragma once

#include "definitions/IReward.h"
#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "shell/ViewContainer.h"

#include <string>
#include <string_view>

class Clock;
class Localisation;
class Views;

namespace shell {
class IAssetProvider;
}

namespace tutorial {
class LockScreenView;
}

namespace chests {

class ChestBackdrop;
class ChestCards;
class ChestView;

// Stages the opening of a chest whose contents the player already has: nothing is granted here.
class ChestOpenMediator {
public:
    ChestOpenMediator(Lifetime& scopeLife, shell::ViewContainer<ChestView> view, ChestCards& cards,
                      ChestBackdrop& backdrop, shell::IAssetProvider& assets, Views& views, Clock& clock,
                      const Localisation& texts, tutorial::LockScreenView& lockScreen);

    void DisplayChest(const definitions::RewardList& rewards, std::string_view viewId, std::string_view term,
                      bool showAdsText);
    void Close();

    Signal<> cardsTurned;     // the player has seen the last one
    Signal<> chestCollected;  // and has taken it

    Lifetime& life;

private:
    Promise<> Appear(Lifetime& opening, std::string viewId, bool showAdsText);
    void SetChest(std::string_view viewId);
    Promise<> OpenChest(Lifetime& opening);
    Promise<> DisplayNextCards(Lifetime& opening);
    void OnClickCollect();

    shell::ViewContainer<ChestView> _view;
    ChestCards& _cards;
    ChestBackdrop& _backdrop;
    shell::IAssetProvider& _assets;
    Views& _views;
    Clock& _clock;
    const Localisation& _texts;
    tutorial::LockScreenView& _lockScreen;

    Phase _opening;
    definitions::RewardList _rewards;
    std::size_t _numRewardsShown = 0;
};

}  // namespace chests
