#include "notices/NoticeMediator.h"

#include "definitions/Managers.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "engine/device/Localisation.h"
#include "engine/device/Sounds.h"
#include "foundation/ObjectPool.h"
#include "managers/IManagerCards.h"
#include "notices/NoticeView.h"
#include "offers/IFaceOffers.h"
#include "ui/IScreens.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

using namespace definitions;

namespace notices {

namespace {

template<class P, class Owned, class Amount>
Price Missing(const world::GameWorld& game, const Amount& wanted) {
    const Amount missing = wanted - world::ValueOf<Owned>(game);
    return missing > Amount() ? std::make_shared<P>(missing) : nullptr;
}

}  // namespace

NoticeMediator::NoticeMediator(Lifetime& scopeLife, world::GameWorld& game,
                               economy::IFinanceProcessor& finance, economy::IPurchaseTracker& purchases,
                               ui::IScreens& screens, const Localisation& texts, Sounds& sounds,
                               foundation::ObjectPool& pool, shell::ViewContainer<NoticeDontEnoughHard> hard,
                               shell::ViewContainer<NoticeDontEnoughPie> pie,
                               shell::ViewContainer<NoticeDontEnoughCards> cards,
                               Maybe<managers::IManagerCards> cardViews, Maybe<offers::IFaceOffers> offers)
    : life(scopeLife),
      _game(game),
      _finance(finance),
      _purchases(purchases),
      _screens(screens),
      _texts(texts),
      _sounds(sounds),
      _pool(pool),
      _hard(hard),
      _pie(pie),
      _cards(cards),
      _cardViews(cardViews),
      _offers(offers) {
    _screens.hidingWindows.Subscribe(life, [this] { CloseAllNoticeWindows(); });
    _screens.changing.Subscribe(life, [this] { CloseAllNoticeWindows(); });
}

void NoticeMediator::CloseAllNoticeWindows() {
    _cards->Close();
    _pie->Close();
    _hard->Close();
}

bool NoticeMediator::IsExplaining() const { return _cards->IsOpen() || _pie->IsOpen() || _hard->IsOpen(); }

Promise<> NoticeMediator::Notify(Price price) {
    if (_offers) {
        _offers->TryShowToFaceOffer(price);
    }
    if (const auto* cards = dynamic_cast<const ManagersCardPrice*>(price.get())) {
        return OfferCards(*cards);
    }
    return Explain(FindLack(*price));
}

NoticeMediator::Lack NoticeMediator::FindLack(const IPrice& price) const {
    if (const auto* hard = dynamic_cast<const HardCurrencyPrice*>(&price)) {
        return {Missing<HardCurrencyPrice, world::HardCurrency>(_game, hard->amount), _hard.Get(),
                "Window/InsufficientFunds/Hard", ui::ShopCategory::hard};
    }
    if (const auto* pie = dynamic_cast<const PieCurrencyPrice*>(&price)) {
        return {Missing<PieCurrencyPrice, world::PieCurrency>(_game, pie->Amount()), _pie.Get(),
                "Window/InsufficientFunds/Pie", ui::ShopCategory::pie};
    }
    if (const auto* pie = dynamic_cast<const EventPieCurrencyPrice*>(&price)) {
        return {Missing<EventPieCurrencyPrice, world::ThematicEventPieCurrency>(_game, pie->Amount()),
                _pie.Get(), "Window/InsufficientFunds/Pie", ui::ShopCategory::pie};
    }
    if (const auto* score = dynamic_cast<const ThematicEventScorePrice*>(&price)) {
        return {Missing<ThematicEventScorePrice, world::ThematicEventScore>(_game, score->amount), _pie.Get(),
                "Window/InsufficientFunds/EventPie", ""};
    }
    return {};
}

Promise<> NoticeMediator::Explain(const Lack& lack) {
    if (!lack.missing) {
        return {};
    }
    NoticeView& window = *lack.window;
    _sounds.Play("not_enough_money");
    const Promise<> closed = window.Ask([this, &window, category = lack.shopCategory] {
        if (!category.empty()) {
            _screens.OpenShop(category);
        }
        window.Close();
    });
    window.SetDescription("");
    _finance.GetLabel(lack.missing)
        .Then(window.Question(), [this, &window, term = lack.term](const auto& label) {
            window.SetDescription(_texts.Translate(term, {label}));
        });
    return closed;
}

Promise<> NoticeMediator::OfferCards(const ManagersCardPrice& price) {
    NoticeDontEnoughCards& window = *_cards;
    const Entity manager = world::GetManagerEntity(_game, price.managerId);
    _pool.Clear(window.ManagerContent());
    if (!manager.Alive() || !_cardViews || !_cardViews->SpawnManager(manager, window.ManagerContent())) {
        return {};
    }
    const int missing = price.countCards - world::ValueOf<world::CountCards>(manager);
    const auto& level =
        manager.Get<world::ManagerModel>().model->GetCurrentLevelSpec(manager.Get<world::Manager>().level);
    const Price gems = std::make_shared<HardCurrencyPrice>(missing * level.hardPricePerCard);

    _sounds.Play("not_enough_money");
    const Promise<> closed = window.Ask(
        [this, gems, cards = ManagersCardReward(missing, price.managerId)] { BuyCards(gems, cards); });
    window.SetDescription(
        missing == 1 ? _texts.Translate("Window/InsufficientFunds/Card")
                     : _texts.Translate("Window/InsufficientFunds/Cards", {std::to_string(missing)}));
    window.SetPrice("");
    _finance.GetLabel(gems).Then(window.Question(), [&window](const auto& label) { window.SetPrice(label); });
    return closed;
}

// Whoever lacks the gems, too, is told so above this window, and comes back to it.
Promise<> NoticeMediator::BuyCards(Price price, ManagersCardReward cards) {
    _cards->InteractableAcceptButton(false);
    const economy::Deal deal =
        co_await _purchases.Buy({.prices = {price}, .reward = std::make_shared<ManagersCardReward>(cards)});
    _cards->InteractableAcceptButton(true);
    if (deal == economy::Deal::Done) {
        _cards->Close();
        cardsBought.Raise(price, cards);
    }
}

}  // namespace notices

template<>
Type Describe<notices::NoticeMediator>() {
    using namespace notices;
    using shell::ViewContainer;
    return Class<NoticeMediator>("Notices.NoticeMediator")
        .Needs<Lifetime, world::GameWorld, economy::IFinanceProcessor, economy::IPurchaseTracker,
               ui::IScreens, Localisation, Sounds, foundation::ObjectPool,
               ViewContainer<NoticeDontEnoughHard>, ViewContainer<NoticeDontEnoughPie>,
               ViewContainer<NoticeDontEnoughCards>, Maybe<managers::IManagerCards>,
               Maybe<offers::IFaceOffers>>();
}
