#include "outside/LocalStore.h"

#include "definitions/Shop.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/DeviceClock.h"
#include "shell/DefinitionsHolder.h"

#include <fmt/format.h>

using namespace outside;
using economy::PurchaseFailureException;
using economy::PurchaseFailureReason;

void LocalStore::Sale::Visit(Fields& f) {
    f("product", productId)("transaction", transactionId)("confirmed", isConfirmed);
}

LocalStore::LocalStore(Lifetime& scopeLife, Clock& clock, const IDeviceClock& deviceClock,
                       Preferences& preferences, const shell::DefinitionsHolder& definitions)
    : life(scopeLife),
      _clock(clock),
      _deviceClock(deviceClock),
      _preferences(preferences),
      _definitions(definitions),
      _sales(preferences, "LocalStore.sales", {}) {}

Promise<> LocalStore::Initialize() {
    for (const Sale& sale : std::vector(_sales.Get())) {
        if (!sale.isConfirmed) {
            Report(sale, false);
        }
    }
    return {};
}

void LocalStore::Buy(std::string productId) { AnswerTo(std::move(productId), answer); }

Promise<> LocalStore::AnswerTo(std::string productId, Answer how) {
    co_await _clock.Real(how.seconds);
    if (how.failure) {
        resultPurchase.Raise({.productId = productId, .transactionId = "", .failure = how.failure});
        co_return;
    }
    const std::string number = std::to_string(_deviceClock.Now().ticks);
    const Sale sale{productId, fmt::format("{}-{}", number, _sales.Get().size())};
    _sales.Edit().push_back(sale);
    Save();
    Report(sale, false);
}

Promise<> LocalStore::RestorePurchases() {
    for (const Sale& sale : std::vector(_sales.Get())) {
        Report(sale, true);
    }
    return {};
}

void LocalStore::Report(const Sale& sale, bool isRestored) {
    const auto* product = _definitions.Find(&definitions::InAppModel::inAppBundleId, sale.productId);
    resultPurchase.Raise({.productId = sale.productId,
                          .transactionId = sale.transactionId,
                          .isRestored = isRestored,
                          .payment = {.amount = product ? product->inAppPrice : 0, .currency = "USD"}});
}

void LocalStore::Confirm(const std::string& transactionId) {
    for (Sale& sale : _sales.Edit()) {
        sale.isConfirmed |= sale.transactionId == transactionId;
    }
    Save();
}

void LocalStore::Save() {
    _sales.Save();
    _preferences.Save();
}

Promise<std::string> LocalStore::GetLabel(std::string productId) {
    const auto* product = _definitions.Find(&definitions::InAppModel::inAppBundleId, productId);
    if (!product) {
        throw PurchaseFailureException(PurchaseFailureReason::ProductUnavailable);
    }
    co_return fmt::format("${:.2f}", product->inAppPrice);
}

template<>
Type Describe<LocalStore>() {
    return Class<LocalStore>("Outside.LocalStore")
        .Is<economy::IInappController>()
        .Needs<Lifetime, Clock, IDeviceClock, Preferences, shell::DefinitionsHolder>();
}
