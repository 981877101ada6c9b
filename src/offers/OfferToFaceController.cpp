#include "offers/OfferToFaceController.h"

#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "definitions/ShopFilters.h"
#include "economy/IFinanceProcessor.h"
#include "economy/LevelsService.h"
#include "engine/core/IsAny.h"
#include "offers/OfferItemView.h"
#include "offers/PackTiming.h"
#include "world/EcsWorlds.h"
#include "world/Offers.h"
#include "world/Visuals.h"

#include <algorithm>

namespace offers {

using namespace definitions;
using namespace world;

namespace {

// The rewards, and the rules of chests, that bring what a price asks for.
struct Match {
    bool (*price)(const IPrice& price);
    bool (*reward)(const IReward& reward);
    bool (*rule)(const ChestConditional& rule);
};
constexpr Match matches[] = {
    {IsAny<SoftCurrencyPrice, BigSoftCurrencyPrice>,
     IsAny<IdleTimeReward, BigSoftCurrencyReward, SoftCurrencyReward>, IsAny<SoftChestConditional>},
    {IsAny<HardCurrencyPrice>, IsAny<HardCurrencyReward>, IsAny<HardChestConditional>},
    {IsAny<ManagersCardPrice>, IsAny<ManagersCardReward>, IsAny<ManagersCardChestConditional>},
    {IsAny<PieCurrencyPrice>, IsAny<PieCurrencyReward>, IsAny<PieChestConditional>},
    {IsAny<EventPieCurrencyPrice>, IsAny<EventPieCurrencyReward>, IsAny<EventPieChestConditional>},
};

std::string NameOf(Entity offer) { return std::to_string(offer.Get<PackOffer>().model->id); }

}  // namespace

bool Holds(const PackReward& pack, const IPrice& missing) {
    const auto match =
        std::ranges::find_if(matches, [&missing](const Match& one) { return one.price(missing); });
    return match != std::end(matches) && std::ranges::any_of(pack.rewards, [match](const Reward& reward) {
               const auto* chest = dynamic_cast<const ChestReward*>(reward.get());
               return match->reward(*reward) ||
                      (chest && std::ranges::any_of(chest->conditionals, [match](const auto& rule) {
                           return match->rule(*rule);
                       }));
           });
}

OfferToFaceController::OfferToFaceController(GameWorld& game, const economy::LevelsService& levels,
                                             const PackTiming& timing,
                                             Later<economy::IFinanceProcessor> finance)
    : _game(game),
      _levels(levels),
      _timing(timing),
      _finance(finance),
      _packs(game.Select(All<OfferView, PackOffer>())) {}

// A player who lacks gems, pies or cards for something is offered a pack that holds them.
void OfferToFaceController::TryShowToFaceOffer(Price missing) {
    Forget();
    for (const Entity offer : _packs) {
        const ShopItemModel& item = *offer.Get<PackOffer>().model;
        const auto* pack = dynamic_cast<const PackReward*>(item.reward.get());
        const bool isTowns = item.viewFilter && IsAny<LevelOfferViewFilter>(*item.viewFilter);
        if (pack && !isTowns && Holds(*pack, *missing) && _timing.MayAnswer(NameOf(offer))) {
            offer.Set<ForceShowToFaceOffer>(true);
            _missing = std::move(missing);
            return;
        }
    }
}

void OfferToFaceController::Forget() {
    _missing = nullptr;
    for (const Entity offer : _packs) {
        offer.Set<ForceShowToFaceOffer>(false);
    }
}

states::IInterruption::Turn OfferToFaceController::Waits() {
    if (_levels.LevelType() == LevelType::ThematicEvent) {
        return Turn::None;
    }
    const Entity next = Next();
    const bool isAnswer = _missing && next.Alive() && next.Has<ForceShowToFaceOffer>();
    if (_missing && (!isAnswer || _finance->IsEnough(_missing))) {
        Forget();  // the player got it elsewhere, or has looked at another pack
        return Turn::None;
    }
    return !next.Alive() ? Turn::None : isAnswer ? Turn::MissingGoods : Turn::Pack;
}

void OfferToFaceController::Come() {
    const Entity offer = Next();
    Forget();
    const auto& icon = offer.Get<OfferView>().view;
    if (icon && icon->onClick) {
        icon->onClick(true);
    }
}

Entity OfferToFaceController::Next() const {
    Entity next;
    int best = 0;
    for (const Entity offer : _packs) {
        if (const int rank = RankOf(offer); rank > best && MayCome(offer)) {
            best = rank;
            next = offer;
        }
    }
    return next;
}

// The highest rank comes first; 0 doesn't come at all.
int OfferToFaceController::RankOf(Entity offer) const {
    if (offer.Has<ForceShowToFaceOffer>()) {
        return 4;
    }
    const IViewFilter* filter = offer.Get<PackOffer>().model->viewFilter.get();
    const Entity starter = _game.EntityOf<StarterPackAvailable>();
    const Entity towns = _game.EntityOf<LevelOfferAvailable>();
    if (filter && IsAny<StarterPackViewFilter>(*filter) && starter.Alive()) {
        return starter.Has<LastCall>() ? 3 : 2;
    }
    if (filter && IsAny<LevelOfferViewFilter>(*filter) && towns.Alive()) {
        return towns.Has<LastCall>() ? 3 : starter.Alive() ? 0 : 1;
    }
    return 0;
}

bool OfferToFaceController::MayCome(Entity offer) const {
    const std::string name = NameOf(offer);
    return _missing && offer.Has<ForceShowToFaceOffer>() ? _timing.MayAnswer(name) : _timing.MayCome(name);
}

}  // namespace offers

using namespace offers;

template<>
Type Describe<OfferToFaceController>() {
    return Class<OfferToFaceController>("Offers.OfferToFaceController")
        .Is<IFaceOffers, states::IInterruption>()
        .Needs<GameWorld, economy::LevelsService, PackTiming, Later<economy::IFinanceProcessor>>();
}
