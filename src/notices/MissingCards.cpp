#include "notices/MissingCards.h"

#include "definitions/Managers.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "managers/IManagerCards.h"
#include "notices/NoticeView.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

using namespace definitions;

namespace notices {

Promise<> MissingCards::Offer(const ManagersCardPrice& price) {
    NoticeDontEnoughCards& window = *_window;
    const Entity manager = world::GetManagerEntity(_game, price.managerId);
    _pool.Clear(window.ManagerContent());
    if (!manager.Alive() || !_cardViews || !_cardViews->SpawnManager(manager, window.ManagerContent())) {
        return {};
    }
    const int missing = price.countCards - world::ValueOf<world::CountCards>(manager);
    const auto& level = manager.Get<world::ManagerDefinition>().model->GetCurrentLevelSpec(
        manager.Get<world::Manager>().level);
    const Price gems = std::make_shared<HardCurrencyPrice>(missing * level.hardPricePerCard);

    const Promise<> closed =
        window.Ask([this, gems, cards = ManagersCardReward(missing, price.managerId)] { Buy(gems, cards); });
    window.SetDescription(
        missing == 1 ? _texts.Translate("Window/InsufficientFunds/Card")
                     : _texts.Translate("Window/InsufficientFunds/Cards", {std::to_string(missing)}));
    window.SetPrice("");
    _finance.GetLabel(gems).Then(window.Question(), [&window](const auto& label) { window.SetPrice(label); });
    return closed;
}

// A player who lacks the gems, too, is told so above this window, and comes back to it.
Promise<> MissingCards::Buy(Price price, ManagersCardReward cards) {
    _window->InteractableAcceptButton(false);
    const economy::Deal deal =
        co_await _purchases.Buy({.prices = {price}, .reward = std::make_shared<ManagersCardReward>(cards)});
    _window->InteractableAcceptButton(true);
    if (deal == economy::Deal::Done) {
        _window->Close();
        bought.Raise(price, cards);
    }
}

}  // namespace notices

template<>
Type Describe<notices::MissingCards>() {
    using namespace notices;
    return Class<MissingCards>("Notices.MissingCards")
        .Needs<Lifetime, world::GameWorld, economy::IFinanceProcessor, economy::IPurchaseTracker,
               Localisation, foundation::ObjectPool, shell::ViewContainer<NoticeDontEnoughCards>,
               Maybe<managers::IManagerCards>>();
}
