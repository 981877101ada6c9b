#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Ref.h"
#include "shell/DelayedButtonHandler.h"
#include "shell/PriceDelay.h"
#include "welcome/IWelcomeBack.h"

namespace economy {
class IFinanceProcessor;
enum class Deal;
}  // namespace economy

namespace ui {
class GatherFxController;
}

namespace world {
class GameWorld;
}

namespace welcome {

class WelcomeBackController;
class WelcomeBackEcsController;
class WelcomeBackFX;
class WelcomeBackOffers;
class WelcomeBackView;

// Lets a player's absence pass and shows what it has earned.
class WelcomeBackScreen final : public IWelcomeBack {
public:
    WelcomeBackScreen(Lifetime& life, world::GameWorld& game, WelcomeBackEcsController& absence,
                      WelcomeBackController& claims, WelcomeBackOffers& offers,
                      economy::IFinanceProcessor& finance, Maybe<WelcomeBackFX> fx,
                      ui::GatherFxController& coins, Clock& clock, Stage& stage, const Touch& touch);

    void CalculateGlobalTimers() override;
    Model Calculate() override;
    Model Unclaimed() const override;
    void LetPass() override;
    Promise<> OpenAndWaitForClose(Model model) override;
    void Close() override;

    Lifetime& life;

private:
    using Way = Promise<economy::Deal> (WelcomeBackController::*)();

    void Fill(const world::UnclaimedIncome& earned);
    void UpdateButtons();
    void Bind();
    Promise<> ShowPrice(Lifetime& visit);
    Promise<> Claim(Lifetime& visit, Way way);
    Promise<> HideAndCelebrate(Lifetime& life);

    world::GameWorld& _game;
    WelcomeBackEcsController& _absence;
    WelcomeBackController& _claims;
    WelcomeBackOffers& _offers;
    economy::IFinanceProcessor& _finance;
    Maybe<WelcomeBackFX> _fx;
    ui::GatherFxController& _coins;
    shell::DelayedButtonHandler _closeButton;
    shell::PriceDelay _priceButtons;
    bool _canPay = false;
    Ref<WelcomeBackView> _view;  // the one that is shown
    Deferred<> _closed;
    Phase _visit;
    bool _rewardFollows = false;
    Tween _end;  // hides the window behind that reward
};

}  // namespace welcome
