#include "notices/NoticeMediator.h"

#include "economy/IFinanceProcessor.h"
#include "engine/device/Localisation.h"
#include "notices/MissingCards.h"
#include "notices/NoticeView.h"
#include "offers/IFaceOffers.h"
#include "ui/IScreens.h"
#include "world/EcsWorlds.h"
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

NoticeMediator::NoticeMediator(Lifetime& life, world::GameWorld& game, economy::IFinanceProcessor& finance,
                               ui::IScreens& screens, const Localisation& texts,
                               shell::UIWindowContainer& windows, MissingCards& missingCards,
                               Maybe<offers::IFaceOffers> offers)
    : _game(game),
      _finance(finance),
      _screens(screens),
      _texts(texts),
      _hard(windows),
      _pie(windows),
      _cards(windows),
      _missingCards(missingCards),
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
        return _missingCards.Offer(*cards);
    }
    return Explain(FindLack(*price));
}

// What is said when there are not enough gems or pies, and which part of the shop the window leads to.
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
    const Promise<> closed = window.Ask([this, &window, category = lack.shopCategory] {
        if (!category.empty()) {
            _screens.OpenShop(category);
        }
        window.Close();
    });
    window.LeadToShop(_screens.ShopSells(lack.shopCategory));
    window.SetDescription("");
    _finance.GetLabel(lack.missing)
        .Then(window.Question(), [this, &window, term = lack.term](const auto& label) {
            window.SetDescription(_texts.Translate(term, {label}));
        });
    return closed;
}

}  // namespace notices

template<>
Type Describe<notices::NoticeMediator>() {
    using namespace notices;
    return Class<NoticeMediator>("Notices.NoticeMediator")
        .Needs<Lifetime, world::GameWorld, economy::IFinanceProcessor, ui::IScreens, Localisation,
               shell::UIWindowContainer, MissingCards, Maybe<offers::IFaceOffers>>();
}
