#pragma once

#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"

namespace offers {
class NoAdsOfferController;
}

namespace shop {
class IShopCatalogue;
class IShopItems;
}  // namespace shop

namespace states {
class PauseOverlayGameStateMachine;
}

namespace world {
class GameWorld;
}

namespace welcome {

class WelcomeBackController;
class WelcomeBackOfferView;
class WelcomeBackView;

// What the welcome back window sells beside the earnings: more hours for the next absence or, to players who
// have these, the removal of advertisements.
class WelcomeBackOffers {
public:
    WelcomeBackOffers(world::GameWorld& game, WelcomeBackController& claims,
                      const shop::IShopCatalogue& catalogue, shop::IShopItems& items,
                      offers::NoAdsOfferController& noAds,
                      Later<states::PauseOverlayGameStateMachine> machine,
                      shell::ViewContainer<WelcomeBackView> plainView,
                      shell::ViewContainer<WelcomeBackOfferView> offerView)
        : _game(game),
          _claims(claims),
          _catalogue(catalogue),
          _items(items),
          _noAds(noAds),
          _machine(machine),
          _plainView(plainView),
          _offerView(offerView) {}

    WelcomeBackView& Window() const;  // the one that suits what is offered now
    void Show(Lifetime& visit, WelcomeBackView& view);

private:
    void ShowMoreHours(WelcomeBackView& view);

    world::GameWorld& _game;
    WelcomeBackController& _claims;
    const shop::IShopCatalogue& _catalogue;
    shop::IShopItems& _items;
    offers::NoAdsOfferController& _noAds;
    Later<states::PauseOverlayGameStateMachine> _machine;
    shell::ViewContainer<WelcomeBackView> _plainView;
    shell::ViewContainer<WelcomeBackOfferView> _offerView;
};

}  // namespace welcome
