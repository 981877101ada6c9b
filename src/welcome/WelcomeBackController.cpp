#include "welcome/WelcomeBackController.h"

#include "definitions/GlobalConstants.h"
#include "economy/IAdsController.h"
#include "economy/INotices.h"
#include "economy/IPurchaseTracker.h"
#include "economy/LevelsService.h"
#include "economy/Numbers.h"
#include "engine/core/EnumName.h"
#include "shell/DefinitionsHolder.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

using namespace economy;
using namespace welcome;
using namespace definitions;
using namespace world;

WelcomeBackController::WelcomeBackController(Lifetime& scopeLife, GameWorld& game,
                                             const shell::DefinitionsHolder& definitions,
                                             const LevelsService& levels, IPurchaseTracker& purchases,
                                             Maybe<INotices> notices)
    : life(scopeLife),
      _game(game),
      _constants(definitions.Get<GlobalConstants>()),
      _levels(levels),
      _purchases(purchases),
      _notices(notices),
      _rewardedVideoPrice(std::make_shared<RewardedVideoPrice>(welcomeBackAdsPlace)) {}

void WelcomeBackController::Offer(std::shared_ptr<const UnclaimedIncome> earned) {
    if (earned) {
        _game.Replace<UnclaimedIncome>(*earned);
    }
    _offered = std::move(earned);
}

std::shared_ptr<const UnclaimedIncome> WelcomeBackController::Unclaimed() const {
    const auto* kept = _game.Try<UnclaimedIncome>();
    return kept ? std::make_shared<UnclaimedIncome>(*kept) : nullptr;
}

Promise<Deal> WelcomeBackController::GetBaseIncome() {
    return ProcessReward(std::make_shared<FreePrice>(), 1);
}

Promise<Deal> WelcomeBackController::ProcessVideoReward() {
    const Promise<Deal> deal = ProcessReward(_rewardedVideoPrice, _constants.adsMultiplier);
    WantsMore(std::string(NameOf(_levels.LevelType())));
    return deal;
}

void WelcomeBackController::WantsMore(std::string reward) {
    rewardClicked.Raise(welcomeBackAdsPlace, std::move(reward), _levels.LevelId(),
                        _levels.CurrentPlacementType());
}

Promise<Deal> WelcomeBackController::ProcessAnotherReward() {
    return ProcessReward(_constants.hardPrice, _constants.hardMultiplier);
}

const Price& WelcomeBackController::AnotherPrice() const { return _constants.hardPrice; }
int WelcomeBackController::VideoMultiplier() const { return _constants.adsMultiplier; }
int WelcomeBackController::AnotherMultiplier() const { return _constants.hardMultiplier; }

Promise<Deal> WelcomeBackController::ProcessReward(Price price, int multiplier) {
    if (!_offered) {
        return Deal::Refused;
    }
    return _purchases.Buy({.prices = {std::move(price)},
                           .give =
                               [this, earned = _offered, multiplier] {
                                   if (_offered == earned) {  // else it was claimed during a long video
                                       PayOut(*earned, multiplier);
                                   }
                               },
                           .analyticsParamName = "WelcomeBack"});
}

void WelcomeBackController::PayOut(const UnclaimedIncome& earned, int multiplier) {
    const BigInt reward = earned.coins * multiplier;
    _offered = nullptr;
    _game.Remove<UnclaimedIncome>();
    Increase<SoftCurrency>(_game, reward);
    ApplyUniqueReward(earned.goods * multiplier);
    if (multiplier > 1) {
        rewardGet.Raise(welcomeBackAdsPlace, reward);
        if (_notices) {
            _notices->AddToQueue(WelcomeBackNoticeRewardModel{reward, multiplier});
        }
    }
}

void WelcomeBackController::ApplyUniqueReward(double goods) {
    const Entity farm = _game.Select(All<BusinessBuilding, Unique>()).First();
    if (goods >= 1 && farm.Alive()) {
        Increase<AccumulatedProduct>(farm, ToBigInteger(goods));
    }
}

template<>
Type Describe<WelcomeBackController>() {
    return Class<WelcomeBackController>("Welcome.WelcomeBackController")
        .Needs<Lifetime, GameWorld, shell::DefinitionsHolder, LevelsService, IPurchaseTracker,
               Maybe<INotices>>();
}
