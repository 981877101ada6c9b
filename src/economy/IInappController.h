#pragma once

#include "engine/core/EnumName.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <optional>
#include <span>
#include <stdexcept>
#include <string>

namespace economy {

enum class PurchaseFailureReason {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,  // the receipt isn't from this store
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
};
constexpr EnumName purchaseFailureNames[] = {{"PurchasingUnavailable", 0}, {"ExistingPurchasePending", 1},
                                             {"ProductUnavailable", 2},    {"SignatureInvalid", 3},
                                             {"UserCancelled", 4},         {"PaymentDeclined", 5},
                                             {"DuplicateTransaction", 6},  {"Unknown", 7}};
constexpr std::span<const EnumName> NamesOf(PurchaseFailureReason) { return purchaseFailureNames; }

class PurchaseFailureException final : public std::runtime_error {
public:
    explicit PurchaseFailureException(PurchaseFailureReason why)
        : std::runtime_error(std::string(NameOf(why))), reason(why) {}

    const PurchaseFailureReason reason;
};

struct ResultPurchase {
    bool IsSuccess() const { return !failure; }

    std::string productId;
    std::string transactionId;  // of a success: the same each time one payment is reported
    std::optional<PurchaseFailureReason> failure;
    bool isRestored = false;  // it was paid for earlier, and the player wants it back

    // Of a success, for statistics.
    struct Payment {
        double amount = 0;
        std::string currency;    // as in ISO 4217
        std::string receipt;     // as the store wrote it
        bool isSandbox = false;  // a tester, who pays nothing
    };
    Payment payment = {};
};

// The store in which products are bought for real money.
//
// A payment is reported until it is confirmed, even in later runs. So it is confirmed only when the player's
// save contains what was bought.
class IInappController {
public:
    virtual ~IInappController() = default;

    virtual Promise<> Initialize() = 0;

    // Answered by resultPurchase: within this call, later or never.
    virtual void Buy(std::string productId) = 0;
    virtual Promise<> RestorePurchases() = 0;  // done when all past purchases have been reported
    virtual void Confirm(const std::string& transactionId) = 0;

    virtual Promise<std::string> GetLabel(std::string productId) = 0;  // its price as the store writes it

    Signal<ResultPurchase> resultPurchase;
};

}  // namespace economy
