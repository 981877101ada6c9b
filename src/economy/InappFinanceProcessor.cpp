#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/FinanceProcessor.h"
#include "economy/IFinanceScreens.h"
#include "economy/IInappController.h"
#include "economy/IInappGoods.h"
#include "economy/ISaver.h"
#include "economy/PendingPurchases.h"
#include "economy/TypedProcessor.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Phase.h"
#include "shell/DefinitionsHolder.h"

#include <fmt/format.h>

#include <algorithm>
#include <deque>

namespace economy {

using namespace definitions;

namespace {

// The screen is locked for at most this many seconds while the store handles a purchase.
constexpr double maxThrobberTime = 10;

std::string LineFor(const ResultPurchase& result) {
    const auto text = [](bool value) { return value ? "True" : "False"; };
    return fmt::format("InApp: {} success={} restored={} code={}", result.productId, text(result.IsSuccess()),
                       text(result.isRestored),
                       NameOf(result.failure.value_or(PurchaseFailureReason::Unknown)));
}

}  // namespace

// Purchases in the store, for real money, including those that were cut off halfway. Whatever happens to the
// game on the way, a payment brings its goods exactly once: the save that holds the goods also holds the
// number of the payment, and only then may the store forget it.
class InappFinanceProcessor final : public ProcessorOf<InappPrice, InappReward> {
public:
    InappFinanceProcessor(Lifetime& scopeLife, PendingPurchases& pending,
                          const shell::DefinitionsHolder& definitions, Clock& clock, ISaver& saver,
                          Later<FinanceProcessor> finance, Maybe<IFinanceScreens> screens,
                          Maybe<IInappController> store, Maybe<IInappGoods> goods)
        : life(scopeLife),
          _pending(pending),
          _definitions(definitions),
          _clock(clock),
          _saver(saver),
          _finance(finance),
          _screens(screens),
          _store(store),
          _goods(goods) {
        if (_store) {
            _store->resultPurchase.Subscribe(
                life, [this](const ResultPurchase& result) { OnResultPurchase(result); });
        }
    }

    Lifetime& life;

    // The player has to wait for a while, and may then play on, though the answer can still come.
    Promise<> BusyWith(Promise<> payment) override {
        if (_screens) {
            _screens->ShowPurchaseRunning(true);
        }
        co_await Any(payment, _clock.Real(maxThrobberTime));
        if (_screens) {
            _screens->ShowPurchaseRunning(false);
        }
    }

    void AfterLevelLoaded(Lifetime& level) override {
        // Purchases without a noted reward were left to the code that started them. It ended with its town,
        // so now the shop says what to grant.
        std::erase_if(_payments, [this](const auto& one) { return !_pending.RewardFor(one.first); });
        for (auto& [_, payment] : _payments) {
            payment.isOfThisTown = false;
        }
        _town.Begin(level);
        if (_store) {
            OpenFor(level);  // the level doesn't wait for it: the store may never answer
        }
    }

private:
    struct Payment {
        Deferred<> paid;
        bool isOfThisTown = true;
    };

    bool CanPay(const InappPrice&) override { return bool(_store); }
    Promise<std::string> PriceLabel(const InappPrice& price) override {
        if (!_store) {
            throw PurchaseFailureException(PurchaseFailureReason::PurchasingUnavailable);
        }
        return _store->GetLabel(price.productId);
    }

    Promise<> PayFor(const InappPrice& price, const Reward& bought) override {
        LogInfo("InappFinanceProcessor.Process");
        const std::string product = price.productId;
        if (_payments.contains(product)) {
            throw PurchaseFailureException(PurchaseFailureReason::ExistingPurchasePending);
        }
        const Promise<> payment = _payments[product].paid.Get();
        _pending.Add(product, bought);
        try {
            _store->Buy(product);
        } catch (const std::exception& failure) {
            LogWarning(std::string("The store can't sell: ") + failure.what());
            Refuse(product, PurchaseFailureReason::PurchasingUnavailable);
        }
        return payment;
    }

    // Goods that were paid for in another run or town wait until the player sees the farm: before that they
    // would go unnoticed and couldn't be saved.
    Promise<> OpenFor(Lifetime& level) {
        try {
            co_await _store->Initialize();
        } catch (const std::exception& failure) {
            LogWarning(std::string("The store can't be used: ") + failure.what());
            co_return;
        }
        if (_screens) {
            co_await _screens->FarmShown();
        }
        _open.Begin(level);
        DeliverBought();
    }
    bool IsTimeFor(const ResultPurchase& result) const {
        const auto payment = _payments.find(ProductOf(result));
        return _open.Running() || (payment != _payments.end() && payment->second.isOfThisTown);
    }

    void OnResultPurchase(const ResultPurchase& result) {
        LogInfo(LineFor(result));
        if (result.IsSuccess()) {
            if (!std::ranges::count(_bought, result.transactionId, &ResultPurchase::transactionId)) {
                _bought.push_back(result);
            }
            DeliverBought();
        } else {
            Refuse(ProductOf(result), *result.failure);
        }
    }

    void Refuse(const std::string& product, PurchaseFailureReason reason) {
        if (reason != PurchaseFailureReason::ExistingPurchasePending || _pending.HasEarlier(product)) {
            _pending.Remove(product);
        }
        if (auto payment = _payments.extract(product)) {
            payment.mapped().paid.Fail(PurchaseFailureException(reason));
        }
    }

    // A purchase leaves the list before it is delivered. One that can't be given here waits for another town.
    void DeliverBought() {
        std::deque<ResultPurchase> waiting;
        while (_town.Running() && !_bought.empty()) {
            const ResultPurchase result = std::move(_bought.front());
            _bought.pop_front();
            if (!IsTimeFor(result) || !Deliver(result)) {
                waiting.push_back(result);
            }
        }
        _bought.insert(_bought.begin(), waiting.begin(), waiting.end());
    }

    bool Deliver(const ResultPurchase& result) {
        const std::string product = ProductOf(result);
        const bool isGranted = _pending.IsGranted(result.transactionId);
        if (isGranted && result.isRestored) {
            return true;  // neither the player nor the store needs anything
        }
        if (!isGranted) {
            const Reward reward = RewardFor(product);
            if (reward ? !_finance->CanGrant(reward) : !_payments.contains(product)) {
                LogWarning("Nothing in this town can be given for '" + product + "' yet");
                return false;
            }
            if (!result.isRestored) {
                Register(product);
            }
            Give(result.transactionId, product, reward);
        }
        ConfirmWhenSaved(result.transactionId, product);
        return true;
    }

    Reward RewardFor(const std::string& product) const {
        const Reward noted = _pending.RewardFor(product);
        const bool isAwaited = _payments.contains(product);
        return noted || isAwaited || !_goods ? noted : _goods->SoldFor(product);
    }

    // The goods and the mark that they were granted must be in the same save.
    void Give(const std::string& transaction, const std::string& product, const Reward& reward) {
        const auto held = _saver.HoldSaves();
        _pending.MarkGranted(transaction);
        if (_goods) {
            _goods->Sold(product);
        }
        if (auto payment = _payments.extract(product)) {
            payment.mapped().paid.Complete();  // the buyer grants it in this call
        } else {
            _finance->Process(reward, RewardViewOptions::DisableNotify);
        }
    }

    // If it can't be saved at the moment, the store reports the payment again in the next run.
    Promise<> ConfirmWhenSaved(std::string transaction, std::string product) {
        if (co_await _saver.SaveAll()) {
            if (!_payments.contains(product)) {  // unless it is being bought again
                _pending.Remove(product);
            }
            _store->Confirm(transaction);
        }
    }

    // The partner's store has ids of its own.
    std::string ProductOf(const ResultPurchase& result) const {
        const InAppModel* partners = _definitions.Find(&InAppModel::inAppBundleIdChina, result.productId);
        return partners ? partners->inAppBundleId : result.productId;
    }
    void Register(const std::string& product) {
        if (const InAppModel* model = _definitions.Find(&InAppModel::inAppBundleId, product)) {
            _saver.RegisterInApp(*model);
        }
    }

    PendingPurchases& _pending;
    const shell::DefinitionsHolder& _definitions;
    Clock& _clock;
    ISaver& _saver;
    Later<FinanceProcessor> _finance;
    Maybe<IFinanceScreens> _screens;
    Maybe<IInappController> _store;
    Maybe<IInappGoods> _goods;
    std::map<std::string, Payment> _payments;  // by their products
    std::deque<ResultPurchase> _bought;        // paid for, but not delivered yet
    Phase _town;                               // both end with the level
    Phase _open;                               // begins when the player sees the farm
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<InappFinanceProcessor>() {
    return Class<InappFinanceProcessor>("Economy.InappFinanceProcessor")
        .Needs<Lifetime, PendingPurchases, shell::DefinitionsHolder, Clock, ISaver, Later<FinanceProcessor>,
               Maybe<IFinanceScreens>, Maybe<IInappController>, Maybe<IInappGoods>>();
}
