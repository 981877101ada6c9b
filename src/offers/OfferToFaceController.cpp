#include "offers/OfferToFaceController.h"

#include "analytics/IPlayTime.h"
#include "chests/ChestOpener.h"
#include "definitions/Chests.h"
#include "definitions/ShopFilters.h"
#include "economy/LevelsService.h"
#include "economy/SessionDataStorage.h"
#include "engine/core/IsAny.h"
#include "engine/entity/System.h"
#include "notices/RewardNoticeController.h"
#include "offers/OfferItemView.h"
#include "shop/IShopCatalogue.h"
#include "tutorial/ITutorial.h"
#include "ui/IScreens.h"
#include "world/Buildings.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Visuals.h"

#include <algorithm>

namespace offers {

using namespace definitions;
using namespace world;

namespace {

// What brings the player the very thing that a price asks for: by itself, or out of a chest.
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

OfferToFaceController::OfferToFaceController(GameWorld& game, const shop::IShopCatalogue& catalogue,
                                             const economy::LevelsService& levels,
                                             economy::SessionDataStorage& session)
    : _game(game),
      _catalogue(catalogue),
      _levels(levels),
      _session(session),
      _onScreen(game.Select(All<OfferView, PackOffer>().None<ShowedOfferToFace>())),
      _packs(game.Select(All<PackOfferId>().None<ShowedOfferToFace>())) {}

bool OfferToFaceController::CheckAndAdd(const ShopItemModel& item, bool onlyOnce) {
    return _session.shownOffers.insert(item.id).second || !onlyOnce;
}

void OfferToFaceController::ForceShowLevelOfferToFace(bool onlyOnce) {
    if (_levels.LevelType() == LevelType::ThematicEvent) {
        return;
    }
    const bool hasStarterPack = _game.Has<StarterPackAvailable>();
    const std::vector<const ShopItemModel*> items = _catalogue.ShopItems();
    for (const Entity pack : _packs) {
        const auto item = std::ranges::find(items, pack.Get<PackOfferId>().value, &ShopItemModel::id);
        const IViewFilter* filter = item == items.end() ? nullptr : (*item)->viewFilter.get();
        if (filter &&
            (hasStarterPack ? IsAny<StarterPackViewFilter>(*filter) : IsAny<LevelOfferViewFilter>(*filter))) {
            pack.Set<ForceShowToFaceOffer>(CheckAndAdd(**item, onlyOnce));
        }
    }
}

void OfferToFaceController::TryShowToFaceOffer(const IPrice& missing) {
    for (const Entity offer : _onScreen) {
        const ShopItemModel& item = *offer.Get<PackOffer>().model;
        if (item.viewFilter && IsAny<LevelOfferViewFilter>(*item.viewFilter)) {
            continue;
        }
        if (offer.Has<ForceShowToFaceOffer>()) {
            return;  // one is enough
        }
        const auto* pack = dynamic_cast<const PackReward*>(item.reward.get());
        if (pack && Holds(*pack, missing)) {
            offer.Set<ForceShowToFaceOffer>(CheckAndAdd(item, true));
            return;
        }
    }
}

// When the player has come to the farm, and when he has opened and celebrated its last building. Who has only
// just learned the game, or come to a new town, plays for a while first, also when he comes back meanwhile.
class ShowLevelOfferToFaceSystem final : public System {
public:
    ShowLevelOfferToFaceSystem(GameWorld& game, OfferToFaceController& offers, const FrameStep& step,
                               const ui::IScreens& screens, const tutorial::ITutorial& tutorial,
                               const analytics::IPlayTime& time)
        : _offers(offers),
          _step(step),
          _screens(screens),
          _tutorial(tutorial),
          _secondsToWait(std::max(afterWelcome, afterTutorial - static_cast<float>(time.TotalTime()))),
          _closed(game.Select(All<BuildingConfig, Closed>())) {}

    void Execute() override {
        const bool plays = _tutorial.IsPassed() && !_tutorial.HasGreeting();
        _secondsToWait = plays ? _secondsToWait - _step.seconds : afterTutorial;
        const bool isOnFarm = _screens.FarmShown().Done();
        if (isOnFarm && !_screens.ShowsFarm()) {
            _secondsToWait = std::max(_secondsToWait, afterOther);
        }
        if (!_hasCome && _secondsToWait <= 0 && isOnFarm) {
            _hasCome = true;
            _offers.ForceShowLevelOfferToFace(true);
        }
        const bool hadClosed = std::exchange(_hasClosed, !_closed.Empty());
        if (hadClosed && !_hasClosed) {
            _celebrates = celebration;
        } else if (_celebrates > 0 && (_celebrates -= _step.seconds) <= 0) {
            _offers.ForceShowLevelOfferToFace(false);
        }
    }

private:
    static constexpr float afterTutorial = 300;
    static constexpr float afterWelcome = 2;  // the coins of an absence fly to their counter
    static constexpr float afterOther = 60;   // such as an event, which was faster
    static constexpr float celebration = 6;   // it is built, and paper flies

    OfferToFaceController& _offers;
    const FrameStep& _step;
    const ui::IScreens& _screens;
    const tutorial::ITutorial& _tutorial;
    float _secondsToWait;
    Group& _closed;
    float _celebrates = 0;
    bool _hasCome = false;
    bool _hasClosed = false;
};

// Opens one offer as a tap on it would, while nothing else wants the player.
class ShowOfferToFaceSystem final : public System {
public:
    ShowOfferToFaceSystem(Lifetime& scopeLife, GameWorld& game, const FrameStep& step,
                          notices::RewardNoticeController& notices, const chests::ChestOpener& chests,
                          const economy::LevelsService& levels)
        : life(scopeLife),
          _step(step),
          _notices(notices),
          _chests(chests),
          _levels(levels),
          _waiting(game.Select(All<ForceShowToFaceOffer, OfferView>().None<ShowedOfferToFace>())) {}

    Lifetime& life;

    void Execute() override {
        WaitForQuiet();
        if (_waiting.Empty() || _secondsToWait > 0) {
            return;
        }
        const Entity offer = _waiting.First();
        _notices.DequeAll().Then(life, [this, offer] { Open(offer); });
        offer.Set<ForceShowToFaceOffer>(false);
        offer.Set<ShowedOfferToFace>(true);
    }

private:
    static constexpr float rest = .5f;       // seconds, in which the tutorial may want the player
    static constexpr float afterNotice = 2;  // its reward flies into its counter

    void WaitForQuiet() {
        if (_notices.IsActive()) {
            _secondsToWait = afterNotice;
        } else if (IsQuiet()) {
            _secondsToWait -= _step.seconds;
        } else {
            _secondsToWait = std::max(_secondsToWait, rest);
        }
    }

    void Open(Entity offer) const {
        const auto* icon = offer.Alive() ? offer.Try<OfferView>() : nullptr;
        if (!icon) {
            return;
        }
        if (!IsQuiet()) {  // it comes again
            offer.Set<ShowedOfferToFace>(false);
            offer.Set<ForceShowToFaceOffer>(true);
        } else if (icon->view && icon->view->onClick) {
            icon->view->onClick(true);
        }
    }

    bool IsQuiet() const {
        return _notices.IsFarmQuiet() && !_chests.HasWaiting() &&
               _levels.LevelType() != LevelType::ThematicEvent;
    }

    const FrameStep& _step;
    notices::RewardNoticeController& _notices;
    const chests::ChestOpener& _chests;
    const economy::LevelsService& _levels;
    Group& _waiting;
    float _secondsToWait = rest;
};

}  // namespace offers

using namespace offers;

template<>
Type Describe<OfferToFaceController>() {
    return Class<OfferToFaceController>("Offers.OfferToFaceController")
        .Is<IFaceOffers>()
        .Needs<GameWorld, shop::IShopCatalogue, economy::LevelsService, economy::SessionDataStorage>();
}
template<>
Type Describe<ShowLevelOfferToFaceSystem>() {
    return Class<ShowLevelOfferToFaceSystem>("Offers.ShowLevelOfferToFaceSystem")
        .Needs<GameWorld, OfferToFaceController, FrameStep, ui::IScreens, tutorial::ITutorial,
               analytics::IPlayTime>();
}
template<>
Type Describe<ShowOfferToFaceSystem>() {
    return Class<ShowOfferToFaceSystem>("Offers.ShowOfferToFaceSystem")
        .Needs<Lifetime, GameWorld, FrameStep, notices::RewardNoticeController, chests::ChestOpener,
               economy::LevelsService>();
}
