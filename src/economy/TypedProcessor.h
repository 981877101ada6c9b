#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <memory>
#include <string>
#include <vector>

namespace economy {

// Takes the prices and grants the rewards that FinanceTable assigns to it. It also knows who is waiting until
// such a price can be paid.
class TypedProcessor {
public:
    using KnownAs = TypedProcessor;

    virtual ~TypedProcessor() = default;

    virtual bool IsEnough(const definitions::IPrice& price) = 0;
    // Call it only if IsEnough. `bought` is the reward that the caller will then grant, or null: a payment
    // that outlives the caller has to know it.
    virtual Promise<> Process(const definitions::IPrice& price, const definitions::Reward& bought) = 0;

    // Undoes a payment. It isn't reported and doesn't count as received.
    virtual void PutBack(const definitions::IPrice& price) = 0;

    virtual bool CanGrant(const definitions::IReward& reward) = 0;  // in this town
    virtual void Process(const definitions::IReward& reward) = 0;   // throws when it can't
    // Fixes what the reward is worth at this moment: it may be given or announced later, in another town.
    virtual definitions::Reward AsGivenNow(definitions::Reward reward) { return reward; }
    virtual Promise<std::string> GetLabel(const definitions::IPrice& price) = 0;
    virtual Promise<std::string> GetLabel(const definitions::IReward& reward) = 0;

    // Until this ends, the payment keeps the player busy.
    virtual Promise<> BusyWith(Promise<> payment) { return payment; }

    virtual void AfterLevelLoaded(Lifetime&) {}

    void SubscribeEnoughChanged(Lifetime& life, const definitions::Price& price,
                                Callback<void(bool)> listener);
    void Forget(const definitions::Price& price);
    void ForgetAll();

protected:
    // Call it when something has changed that decides whether prices can be paid.
    void SourceChanged();

private:
    struct Awaited {
        definitions::Price price;  // null once it was forgotten
        bool isEnough;
        Signal<bool> changed;
    };

    std::shared_ptr<Awaited> Find(const definitions::Price& price) const;
    void RemoveUnheard();

    std::vector<std::shared_ptr<Awaited>> _awaited;
};

// A processor for one class of prices and one of rewards. Unless overridden, no price can be paid, and
// granting does nothing.
template<class P, class R>
class ProcessorOf : public TypedProcessor {
protected:
    virtual bool CanPay(const P&) { return false; }
    virtual Promise<> Pay(const P&) { return {}; }
    virtual Promise<> PayFor(const P& price, const definitions::Reward&) { return Pay(price); }
    virtual void Return(const P&) {}
    virtual bool HasPlaceFor(const R&) { return true; }
    virtual void Grant(const R&) {}
    virtual Promise<std::string> PriceLabel(const P&) { return std::string(); }
    virtual Promise<std::string> RewardLabel(const R&) { return std::string(); }

private:
    bool IsEnough(const definitions::IPrice& price) final { return CanPay(As<P>(price)); }
    Promise<> Process(const definitions::IPrice& price, const definitions::Reward& bought) final {
        return PayFor(As<P>(price), bought);
    }
    void PutBack(const definitions::IPrice& price) final { Return(As<P>(price)); }
    bool CanGrant(const definitions::IReward& reward) final { return HasPlaceFor(As<R>(reward)); }
    void Process(const definitions::IReward& reward) final { Grant(As<R>(reward)); }
    Promise<std::string> GetLabel(const definitions::IPrice& price) final { return PriceLabel(As<P>(price)); }
    Promise<std::string> GetLabel(const definitions::IReward& reward) final {
        return RewardLabel(As<R>(reward));
    }

    template<class T, class Base>
    static const T& As(const Base& object) {
        return dynamic_cast<const T&>(object);
    }
};

}  // namespace economy
