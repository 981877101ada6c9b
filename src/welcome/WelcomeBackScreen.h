#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "shell/DelayedButtonHandler.h"
#include "shell/ViewContainer.h"
#include "welcome/IWelcomeBack.h"

namespace definitions {
struct GlobalConstants;
}

namespace economy {
class IFinanceProcessor;
enum class Deal;
}  // namespace economy

namespace offers {
class NoAdsOfferController;
}

namespace shell {
class DefinitionsHolder;
}

namespace shop {
class IShopCatalogue;
class IShopItems;
}  // namespace shop

namespace states {
class PauseOverlayGameStateMachine;
}

namespace ui {
class GatherFxController;
}

namespace welcome {
class WelcomeBackController;
class WelcomeBackEcsController;
}  // namespace welcome

namespace world {
class GameWorld;
}

namespace welcome {

class WelcomeBackFX;
class WelcomeBackOfferView;
class WelcomeBackView;

// Lets the absence of a player pass and shows what it has earned him.
class WelcomeBackScreen final : public IWelcomeBack {
public:
    WelcomeBackScreen(Lifetime& life, world::GameWorld& game, WelcomeBackEcsController& absence,
                      WelcomeBackController& claims, economy::IFinanceProcessor& finance,
                      const shell::DefinitionsHolder& definitions, shell::ViewContainer<WelcomeBackView> view,
                      shell::ViewContainer<WelcomeBackOfferView> offerView,
                      const shop::IShopCatalogue& catalogue, shop::IShopItems& items,
                      offers::NoAdsOfferController& noAds,
                      Later<states::PauseOverlayGameStateMachine> machine, Maybe<WelcomeBackFX> fx,
                      ui::GatherFxController& coins, Clock& clock);

    void CalculateGlobalTimers() override;
    Model Calculate() override;
    Model Unclaimed() const override;
    void LetPass() override;
    Promise<> OpenAndWaitForClose(Model model) override;
    void Close() override;

    Lifetime& life;

private:
    using Way = Promise<economy::Deal> (WelcomeBackController::*)();

    WelcomeBackView& ChooseView() const;
    void Fill(const WelcomeBackModel& earned);
    void ShowOffers();
    void ShowMoreHours();
    void UpdateButtons();
    void Bind();
    Promise<> ShowPrice(Lifetime& visit);
    Promise<> Claim(Lifetime& visit, Way way);
    Promise<> HideAndCelebrate(Lifetime& life);

    world::GameWorld& _game;
    WelcomeBackEcsController& _absence;
    WelcomeBackController& _claims;
    economy::IFinanceProcessor& _finance;
    const definitions::GlobalConstants& _constants;
    shell::ViewContainer<WelcomeBackView> _plainView;
    shell::ViewContainer<WelcomeBackOfferView> _offerView;
    const shop::IShopCatalogue& _catalogue;
    shop::IShopItems& _items;
    offers::NoAdsOfferController& _noAds;
    Later<states::PauseOverlayGameStateMachine> _machine;
    Maybe<WelcomeBackFX> _fx;
    ui::GatherFxController& _coins;
    shell::DelayedButtonHandler _closeButton;
    Ref<WelcomeBackView> _view;  // that is shown
    Deferred<> _closed;
    Phase _visit;
    bool _rewardFollows = false;
};

}  // namespace welcome
