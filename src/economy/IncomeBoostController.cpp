#include "economy/IncomeBoostController.h"

#include "definitions/Boosters.h"
#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "economy/INotices.h"
#include "economy/IPurchaseTracker.h"
#include "economy/LevelsService.h"
#include "shell/DefinitionsHolder.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Queries.h"

using namespace economy;
using namespace world;
using definitions::BoosterDef;

namespace {

// Any other count belongs to the last tier.
int TierOf(int adBoosterViewCount) {
    return adBoosterViewCount == 1 || adBoosterViewCount == 2 ? adBoosterViewCount - 1 : 2;
}

}  // namespace

IncomeBoostController::IncomeBoostController(Lifetime& scopeLife, const EcsWorlds& worlds, GameWorld& game,
                                             const shell::DefinitionsHolder& definitions,
                                             const LevelsService& levels, IPurchaseTracker& purchases,
                                             Maybe<INotices> notices)
    : life(scopeLife),
      _worlds(worlds),
      _game(game),
      _definitions(definitions),
      _levels(levels),
      _purchases(purchases),
      _notices(notices),
      _boosters(game.Select<Booster>()) {}

void IncomeBoostController::Initialize() {
    const Entity known = FindBooster();
    const Entity booster = known.Alive() ? known : _game.Create();
    if (!booster.Has<Timer>() && !booster.Has<InfinitiveBooster>()) {
        const BoosterDef& first = GetCurrentBoosterModel(1);
        booster.Replace<AdBoosterViewCount>(0);
        booster.Replace<Booster>(adBoosterId, first.multiplier, first.DurationInSec(), first.isMultiplier);
    }
}

Promise<Deal> IncomeBoostController::ShowIncomeBoosterAd() {
    Initialize();
    const int views = AdBoostViewCount() + 1;
    BoosterDef tier = GetCurrentBoosterModel(views);
    tier.viewName = adBoosterId;
    const int multiplier = static_cast<int>(tier.multiplier);
    return _purchases.Buy({.prices = {std::make_shared<definitions::RewardedVideoPrice>(AdBoosterAdsId())},
                           .reward = std::make_shared<definitions::BoosterReward>(std::move(tier)),
                           .give = [this, views, multiplier] { CountVideo(views, multiplier); }});
}

void IncomeBoostController::CountVideo(int views, int multiplier) {
    FindBooster().Replace<AdBoosterViewCount>(views);
    _worlds.news.rewardGet.Raise(_game.Has<NoAdsPurchased>(),
                                 "AdIncomeBoosterX" + std::to_string(multiplier));
    if (_notices) {
        _notices->AddToQueue(AdsBoosterNoticeRewardModel{multiplier});
    }
    Propose();
}

void IncomeBoostController::Propose() {
    proposalAds.Raise(AdBoosterAdsId(), _levels.LevelId(), _levels.CurrentPlacementType());
}

int IncomeBoostController::AdBoostViewCount() const { return ValueOf<AdBoosterViewCount>(FindBooster()); }

std::string IncomeBoostController::AdBoosterAdsId() const {
    return "AdIncomeBooster_X" + std::to_string(GetCurrentBoosterMultiplier(AdBoostViewCount() + 1));
}

float IncomeBoostController::TimeLeft() const {
    const auto* timer = FindBooster().Try<Timer>();
    return timer ? timer->current : 0;
}

const BoosterDef& IncomeBoostController::GetCurrentBoosterModel(int adBoosterViewCount) const {
    return _definitions.Get<definitions::BoostersDef>().IncomeBoost(TierOf(adBoosterViewCount));
}

int IncomeBoostController::GetCurrentBoosterMultiplier(int adBoosterViewCount) {
    return 2 << TierOf(adBoosterViewCount);
}

Entity IncomeBoostController::FindBooster() const { return FindBy(_boosters, &Booster::viewId, adBoosterId); }

template<>
Type Describe<IncomeBoostController>() {
    return Class<IncomeBoostController>("Economy.IncomeBoostController")
        .Is<world::ILevelStart>()
        .Needs<Lifetime, EcsWorlds, GameWorld, shell::DefinitionsHolder, LevelsService, IPurchaseTracker,
               Maybe<INotices>>();
}
