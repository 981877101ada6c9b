#include "definitions/RewardLooks.h"
#include "definitions/Shop.h"
#include "economy/IInappController.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "foundation/Collections.h"
#include "foundation/FormattingUtils.h"
#include "shell/DefinitionsHolder.h"
#include "shell/GameGlobalConfig.h"
#include "shell/ViewContainer.h"
#include "shop/Entries.h"
#include "shop/IAPStroberView.h"
#include "shop/IPurchaseRestorer.h"
#include "states/IFarmListener.h"
#include "ui/SystemDialogMediator.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>

namespace shop {

using economy::ResultPurchase;

namespace {

constexpr double longestWait = 10;  // seconds, for a store that may never answer

}  // namespace

class PurchaseRestorer final : public states::IFarmListener, public IPurchaseRestorer {
public:
    PurchaseRestorer(Lifetime& scopeLife, const shell::GameGlobalConfig& config,
                     Maybe<economy::IInappController> store, const shell::DefinitionsHolder& definitions,
                     const world::GameWorld& game, Clock& clock, const Localisation& texts,
                     shell::ViewContainer<IAPStroberView> throbber, ui::SystemDialogMediator& dialogs)
        : life(scopeLife),
          _config(config),
          _store(store),
          _definitions(definitions),
          _game(game),
          _clock(clock),
          _texts(texts),
          _throbber(throbber),
          _dialogs(dialogs) {}

    // The partner's store reports what was bought on other devices only when it is asked.
    void FarmEntered() override {
        if (_store && !_config.IsGeneralBuild()) {
            _store->RestorePurchases();
        }
    }

    Promise<> Restore() override {
        const std::vector<std::string> before = Granted();
        std::vector<ResultPurchase> reported;
        bool hasAnswered = true;
        if (_store) {
            Lifetime asking(life);
            _store->resultPurchase.Subscribe(
                asking, [&reported](const ResultPurchase& result) { reported.push_back(result); });
            const Promise<> answer = _store->RestorePurchases();
            if (answer.Pending()) {
                _throbber->SetRunning(true);
                co_await Any(answer, _clock.Real(longestWait));
                _throbber->SetRunning(false);
            }
            hasAnswered = answer.Done();
        }
        std::erase_if(reported, [&, now = Granted()](const ResultPurchase& one) {
            return std::ranges::count(before, one.transactionId) > 0 ||
                   std::ranges::count(now, one.transactionId) == 0;
        });
        const std::string names = NamesOf(reported);
        const std::string_view text = !names.empty() ? "Window/Settings/Restored"
                                      : hasAnswered  ? "Window/Settings/NothingRestored"
                                                     : "Window/Reconnect/Text";
        co_await _dialogs.ShowModalDialog(_texts.Translate("Window/Settings/Restore"),
                                          _texts.Translate(text, {names}),
                                          _texts.Translate("Window/Settings/NoMailDialog/Button"), true);
    }

    Lifetime& life;

private:
    std::vector<std::string> Granted() const { return world::ValueOf<world::GrantedPurchases>(_game); }

    std::string NamesOf(const std::vector<ResultPurchase>& purchases) const {
        std::vector<std::string> names;
        for (const ResultPurchase& purchase : purchases) {
            for (const auto& item : _definitions.Get<definitions::ShopModel>().shopItems) {
                if (item->ProductId() == purchase.productId) {
                    const definitions::RewardLook& look = definitions::LookOf(*item->reward);
                    foundation::AddOnce(names,
                                        _texts.Translate(look.hasPlainCard ? look.term : TitleOf(*item)));
                }
            }
        }
        std::string all;
        for (const std::string& name : names) {
            all += (all.empty() ? "" : "\u00A0· ") + foundation::InOneLine(name);
        }
        return all;
    }

    const shell::GameGlobalConfig& _config;
    Maybe<economy::IInappController> _store;
    const shell::DefinitionsHolder& _definitions;
    const world::GameWorld& _game;
    Clock& _clock;
    const Localisation& _texts;
    shell::ViewContainer<IAPStroberView> _throbber;
    ui::SystemDialogMediator& _dialogs;
};

}  // namespace shop

template<>
Type Describe<shop::PurchaseRestorer>() {
    return Class<shop::PurchaseRestorer>("Shop.PurchaseRestorer")
        .Is<states::IFarmListener, shop::IPurchaseRestorer>()
        .Needs<Lifetime, shell::GameGlobalConfig, Maybe<economy::IInappController>, shell::DefinitionsHolder,
               world::GameWorld, Clock, Localisation, shell::ViewContainer<shop::IAPStroberView>,
               ui::SystemDialogMediator>();
}
