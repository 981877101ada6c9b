#include "definitions/GlobalConstants.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "engine/entity/System.h"
#include "engine/stage/Object.h"
#include "foundation/ObjectPool.h"
#include "foundation/TimeFormat.h"
#include "gameevents/GameEventState.h"
#include "gameevents/GameEventsController.h"
#include "offers/OfferItemView.h"
#include "offers/OffersView.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "shell/ViewContainer.h"
#include "shop/Entries.h"
#include "shop/OfferNews.h"
#include "shop/PopupOfferGameState.h"
#include "shop/ShopPackGameState.h"
#include "states/GameStateMachine.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

#include <algorithm>
#include <cmath>

// The icons of offers at the sides of the main screen.
namespace offers {

using namespace world;
using definitions::ShopItemModel;

namespace {

struct Priority {
    std::string_view viewName;
    int value;
};
// The order of the icons of packs and offers at the left, from the top.
constexpr Priority priorities[] = {
    {"Starter_Pack_offer_icon", 0},
    {"Level_Pack_offer_icon", 1},
    {"Offers-no_ads_mini_icon", 2},
    {"Offers-x2_mini_icon", 3},
};

}  // namespace

// Makes an icon for each offer that has none. One that can't be made is tried again at the next change.
class OfferRenderSystem final : public ReactiveSystem {
public:
    OfferRenderSystem(GameWorld& game, foundation::ObjectPool& pool, shell::IAssetProvider& assets,
                      shell::ViewContainer<OffersView> columns, shop::OfferNews& news,
                      const gameevents::GameEventsController& events, Later<states::GameStateMachine> machine)
        : _game(game),
          _pool(pool),
          _assets(assets),
          _columns(columns),
          _news(news),
          _events(events),
          _machine(machine),
          _bare(game.Select(All<Offer>().None<OfferView, Cleanup>())) {
        changes.Watch(game.Select<Offer>());
        changes.Watch(game.Select<PackOffer>());
        changes.Watch(game.Select<AvailableOffers>());
    }

    void Initialise() override { Update(); }

private:
    void React(std::span<const Entity>) override { Update(); }

    void Update() {
        if (_game.Has<AvailableOffers>()) {
            for (const Entity offer : _bare) {
                if (offer.Has<PackOffer>() || !offer.Has<PackOfferId>()) {
                    AddIcon(offer);
                }
            }
        }
    }

    void AddIcon(Entity entity) {
        const Offer& offer = entity.Get<Offer>();
        const OffersView* column = _columns.GetByName(offer.offerSide == OfferSide::Left ? "Left" : "Right");
        if (!column) {
            return;
        }
        const bool isUnderWay = entity.Has<Active>() && !entity.Has<EventChannelId>();
        auto& view = _pool.Spawn<OfferItemView>("OfferItem", column->Layout());
        view.SetIcon(_assets.Picture(offer.viewName));
        view.SetTitle("");
        view.UpdateLeaveAvailableTime(0, 0);
        view.SetExtraText(_events.GetExtraText(entity));
        view.SetActiveOffer(isUnderWay);
        Bind(view, entity);
        isUnderWay ? view.Glow() : view.Arrive();
        entity.Add<OfferView>(view);
    }

    // Offers that are under way can't be opened.
    void Bind(OfferItemView& view, Entity entity) {
        view.onClick = {};
        if (entity.Has<PackOffer>()) {
            const std::shared_ptr<const ShopItemModel> item = entity.Get<PackOffer>().model;
            view.SetTitleTerm(item->mainScreenOfferTitle);
            view.onClick = [this, item](bool isPushed) { Open(item, isPushed); };
        } else if (entity.Has<EventChannelId>()) {
            view.onClick = [this, entity](bool) { gameevents::OpenEvent(*_machine, entity); };
        }
    }

    void Open(const std::shared_ptr<const ShopItemModel>& item, bool isPushed) {
        using shop::OfferPlacement;
        const bool isPack = dynamic_cast<const definitions::PackReward*>(item->reward.get());
        if (isPack) {
            _machine->Enter<shop::ShopPackGameState>(shop::ShopPackPayload{
                .item = item,
                .hasBackButtonDelay = isPushed,
                .placement = isPushed ? OfferPlacement::WelcomeBack : OfferPlacement::MainScreen});
        } else {
            _machine->Enter<shop::PopupOfferGameState>(
                shop::PopupOfferPayload{.item = item, .placement = OfferPlacement::MainScreen});
        }
        if (!isPack || !isPushed) {
            _news.clicked.Raise(About(*item, OfferPlacement::MainScreen));
        }
    }

    GameWorld& _game;
    foundation::ObjectPool& _pool;
    shell::IAssetProvider& _assets;
    shell::ViewContainer<OffersView> _columns;
    shop::OfferNews& _news;
    const gameevents::GameEventsController& _events;
    Later<states::GameStateMachine> _machine;
    Group& _bare;
};

class OfferAvailableViewCleanUpSystem final : public System {
public:
    explicit OfferAvailableViewCleanUpSystem(GameWorld& game)
        : _game(game), _shown(game.Select<OfferView>()) {}

    void Execute() override {
        if (!_game.Has<AvailableOffers>()) {
            for (const Entity offer : _shown) {
                offer.Remove<OfferView>();
            }
        }
    }

private:
    GameWorld& _game;
    Group& _shown;
};

// Offers that are under way stand first.
class ActiveOffersFirstSystem final : public ReactiveSystem {
public:
    explicit ActiveOffersFirstSystem(GameWorld& game) { changes.Watch(game.Select<OfferView>()); }

private:
    bool Filter(Entity offer) const override {
        return offer.Alive() && offer.Has<OfferView>() && offer.Has<Active>();
    }
    void React(std::span<const Entity> added) override {
        for (const Entity offer : added) {
            offer.Get<OfferView>().view->Owner().SetSiblingIndex(0);
        }
    }
};

// Offers of the shop follow behind the others, in an order of their own unless they take turns.
class ShopOffersSortSystem final : public ReactiveSystem {
public:
    ShopOffersSortSystem(GameWorld& game, const shell::DefinitionsHolder& definitions)
        : _takesTurns(definitions.Get<definitions::GlobalConstants>().leftOffersRandomReorderTimer > 0),
          _sorted(game.Select(All<Offer, OfferView, OfferViewPriority>())) {
        changes.Watch(game.Select<OfferView>());
    }

private:
    bool Filter(Entity offer) const override {
        return offer.Alive() && offer.Has<Offer>() && offer.Has<OfferView>();
    }

    void React(std::span<const Entity> added) override {
        for (const Entity offer : added) {
            const auto known =
                std::ranges::find(priorities, offer.Get<Offer>().viewName, &Priority::viewName);
            if (known != std::end(priorities)) {
                offer.Replace<OfferViewPriority>(known->value);
            }
        }
        std::vector<Entity> order;
        for (const Entity offer : _sorted) {
            order.push_back(offer);
        }
        std::ranges::stable_sort(order, {},
                                 [](Entity offer) { return offer.Get<OfferViewPriority>().value; });
        for (const Entity offer : order) {
            if (!_takesTurns || offer.Get<Offer>().offerSide != OfferSide::Left) {
                offer.Get<OfferView>().view->Owner().SetLast();
            }
        }
    }

    const bool _takesTurns;
    Group& _sorted;
};

// The time that is left stands in place of the title.
class OfferTimerDisplaySystem final : public System {
public:
    OfferTimerDisplaySystem(GameWorld& game, const Localisation& texts)
        : _game(game), _texts(texts), _packs(game.Select(All<OfferView, PackOffer>())) {}

    void Execute() override {
        for (const Entity pack : _packs) {
            const ShopItemModel& item = *pack.Get<PackOffer>().model;
            if (shop::HasTimer(item)) {
                const float seconds = std::ceil(shop::GetTime(item, _game));
                OfferItemView& view = *pack.Get<OfferView>().view;
                if (seconds > 0) {
                    view.SetTitle(foundation::SecondsToLocalizedTime(seconds, _texts));
                } else {  // it waits for its last chance
                    view.SetTitleTerm(item.mainScreenOfferTitle);
                }
                view.SetSecondsLeft(seconds);
            }
        }
    }

private:
    GameWorld& _game;
    const Localisation& _texts;
    Group& _packs;
};

// The time that is left on the icon of a boost or a gift.
class OfferTimerUpdateSystem final : public System {
public:
    explicit OfferTimerUpdateSystem(GameWorld& game) : _timed(game.Select(All<OfferView, Timer>())) {}

    void Execute() override {
        for (const Entity offer : _timed) {
            const Timer& timer = offer.Get<Timer>();
            offer.Get<OfferView>().view->UpdateLeaveAvailableTime(timer.current, timer.max);
        }
    }

private:
    Group& _timed;
};

// An icon hops away and goes back to the pool, however its offer has ended.
class OfferRenderCleanUpSystem final : public System {
public:
    OfferRenderCleanUpSystem(Lifetime& scopeLife, GameWorld& game, foundation::ObjectPool& pool)
        : life(scopeLife),
          _pool(pool),
          _orphans(game.Select(All<OfferView>().None<Offer>())),
          _shown(game.Select<OfferView>()) {}

    Lifetime& life;

    void Initialise() override {
        _orphans.added.Subscribe(life, [](const Change& change) { change.entity.Remove<OfferView>(); });
        _shown.removed.Subscribe(life, [this](const Change& change) { Recycle(change); });
    }

private:
    void Recycle(const Change& change) {
        if (const Ref<OfferItemView> view = change.Before<OfferView>()->view) {
            view->onClick = {};
            view->Leave();
            _pool.Recycle(view.Get(), OfferItemView::leavingTime);
        }
    }

    foundation::ObjectPool& _pool;
    Group& _orphans;
    Group& _shown;
};

}  // namespace offers

using namespace offers;

template<>
Type Describe<OfferRenderSystem>() {
    return Class<OfferRenderSystem>("Offers.OfferRenderSystem")
        .Needs<GameWorld, foundation::ObjectPool, shell::IAssetProvider, shell::ViewContainer<OffersView>,
               shop::OfferNews, gameevents::GameEventsController, Later<states::GameStateMachine>>();
}
template<>
Type Describe<OfferAvailableViewCleanUpSystem>() {
    return Class<OfferAvailableViewCleanUpSystem>("Offers.OfferAvailableViewCleanUpSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<ActiveOffersFirstSystem>() {
    return Class<ActiveOffersFirstSystem>("Offers.ActiveOffersFirstSystem").Needs<GameWorld>();
}
template<>
Type Describe<ShopOffersSortSystem>() {
    return Class<ShopOffersSortSystem>("Offers.ShopOffersSortSystem")
        .Needs<GameWorld, shell::DefinitionsHolder>();
}
template<>
Type Describe<OfferTimerDisplaySystem>() {
    return Class<OfferTimerDisplaySystem>("Offers.OfferTimerDisplaySystem").Needs<GameWorld, Localisation>();
}
template<>
Type Describe<OfferTimerUpdateSystem>() {
    return Class<OfferTimerUpdateSystem>("Offers.OfferTimerUpdateSystem").Needs<GameWorld>();
}
template<>
Type Describe<OfferRenderCleanUpSystem>() {
    return Class<OfferRenderCleanUpSystem>("Offers.OfferRenderCleanUpSystem")
        .Needs<Lifetime, GameWorld, foundation::ObjectPool>();
}
