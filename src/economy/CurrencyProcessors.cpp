#include "definitions/Rewards.h"
#include "economy/ChainRates.h"
#include "economy/FinanceNews.h"
#include "economy/ISaver.h"
#include "economy/Numbers.h"
#include "economy/TypedProcessor.h"
#include "engine/core/Needs.h"
#include "foundation/ScientificNotation.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

namespace economy {

using namespace definitions;
using namespace world;
using foundation::ToShortString;

namespace {

auto AmountOf(const auto& priceOrReward) {
    if constexpr (requires { priceOrReward.amount; }) {
        return priceOrReward.amount;
    } else {
        return priceOrReward.Amount();
    }
}

template<class Number, class T>
Number MoneyOf(const T& priceOrReward) {
    const auto amount = AmountOf(priceOrReward);
    if constexpr (std::is_same_v<decltype(amount), const Number>) {
        return amount;
    } else {
        return ToBigInteger(amount);
    }
}

BigInt Valid(BigInt amount) { return amount; }
double Valid(double amount) { return Finite(amount); }

// Discounts leave fractions that no counter shows. They must not keep a player from paying.
bool IsEnoughFor(const BigInt& price, const BigInt& balance) { return balance >= price; }
bool IsEnoughFor(double price, double balance) {
    constexpr double unseen = .001;
    return balance + unseen >= price;
}

// What a balance has earned and spent in total, for quests.
template<class Balance>
struct Totals {};
template<>
struct Totals<SoftCurrency> {
    using Earned = EarnedSoft;
    using Spent = SpentSoft;
};
template<>
struct Totals<PieCurrency> {
    using Earned = EarnedPie;
    using Spent = SpentPie;
};
template<>
struct Totals<ThematicEventPieCurrency> {
    using Earned = EarnedEventPie;
    using Spent = SpentEventPie;
};

// Takes prices in coins, gems or pies from the player's balance, and adds rewards to it. Some currencies are
// saved at each change, and some are reported to statistics.
template<class Balance, class P, class R>
class CurrencyProcessor : public ProcessorOf<P, R> {
public:
    using Money = decltype(Balance::value);

    CurrencyProcessor(const EcsWorlds& worlds, std::string_view icon, ISaver* saver = nullptr,
                      const FinanceNews::Currency* news = nullptr)
        : _worlds(worlds), _icon(icon), _saver(saver), _news(news) {}

    void AfterLevelLoaded(Lifetime& level) override {
        _worlds.Game()->Select<Balance>().updated.Subscribe(level,
                                                            [this](const Change&) { this->SourceChanged(); });
    }

protected:
    // Whether there are enough coins, gems or pies for a purchase.
    bool CanPay(const P& price) override {
        const auto* balance = _worlds.Game()->Try<Balance>();
        return balance && IsEnoughFor(MoneyOf<Money>(price), balance->value);
    }

    Promise<> Pay(const P& price) override {
        const Money amount = MoneyOf<Money>(price);
        const Money left = std::max(Valid(Now() - amount), Money());
        if constexpr (std::is_same_v<Money, double>) {
            if (_news) {
                _news->spent.Raise(amount, left);
            }
        }
        SetBalance(left);
        return {};
    }

    void Return(const P& price) override {
        const Money amount = MoneyOf<Money>(price);
        SetBalance(Valid(Now() + amount));
        if constexpr (requires { typename Totals<Balance>::Earned; }) {  // a refund counts as neither
            Uncount<typename Totals<Balance>::Earned>(amount);
            Uncount<typename Totals<Balance>::Spent>(amount);
        }
    }

    void Grant(const R& reward) override {
        const Money amount = MoneyOf<Money>(reward);
        const Money sum = Valid(Now() + amount);
        if constexpr (std::is_same_v<Money, double>) {
            if (_news) {
                _news->received.Raise(amount, sum, reward.ViewId());
            }
        }
        SetBalance(sum);
    }

    // An event's own rewards would be lost in any other town: the next event begins at 0.
    bool IsEventTown() const { return _worlds.Game()->Has<UseEventPieCurrency>(); }

    Promise<std::string> PriceLabel(const P& price) override {
        return _icon + ToShortString(AmountOf(price));
    }
    Promise<std::string> RewardLabel(const R& reward) override {
        return _icon + ToShortString(AmountOf(reward));
    }

private:
    template<class Total>
    void Uncount(const Money& amount) {
        if (const auto* total = _worlds.Game()->Try<Total>()) {
            _worlds.Game()->Replace<Total>(std::max(Money(total->value - amount), Money()));
        }
    }

    Money Now() const { return ValueOf<Balance>(*_worlds.Game()); }
    void SetBalance(Money balance) {
        _worlds.Game()->Replace<Balance>(std::move(balance));
        if (_saver) {
            _saver->Save(true);
        }
    }

    const EcsWorlds& _worlds;
    const std::string _icon;
    ISaver* _saver;
    const FinanceNews::Currency* _news;
};

constexpr std::string_view softIcon = "<sprite name=soft> ";

}  // namespace

class SoftCurrencyFinanceProcessor final
    : public CurrencyProcessor<SoftCurrency, SoftCurrencyPrice, SoftCurrencyReward> {
public:
    explicit SoftCurrencyFinanceProcessor(const EcsWorlds& worlds) : CurrencyProcessor(worlds, softIcon) {}
};

class BigSoftCurrencyFinanceProcessor final
    : public CurrencyProcessor<SoftCurrency, BigSoftCurrencyPrice, BigSoftCurrencyReward> {
public:
    explicit BigSoftCurrencyFinanceProcessor(const EcsWorlds& worlds) : CurrencyProcessor(worlds, softIcon) {}
};

class HardCurrencyFinanceProcessor final
    : public CurrencyProcessor<HardCurrency, HardCurrencyPrice, HardCurrencyReward> {
public:
    HardCurrencyFinanceProcessor(const EcsWorlds& worlds, ISaver& saver, const FinanceNews& news)
        : CurrencyProcessor(worlds, "<sprite name=hard> ", &saver, &news.hard) {}
};

class PieCurrencyFinanceProcessor final
    : public CurrencyProcessor<PieCurrency, PieCurrencyPrice, PieCurrencyReward> {
public:
    PieCurrencyFinanceProcessor(const EcsWorlds& worlds, ISaver& saver, const FinanceNews& news)
        : CurrencyProcessor(worlds, "<sprite name=pie> ", &saver, &news.pie) {}
};

class EventPieCurrencyFinanceProcessor final
    : public CurrencyProcessor<ThematicEventPieCurrency, EventPieCurrencyPrice, EventPieCurrencyReward> {
public:
    EventPieCurrencyFinanceProcessor(const EcsWorlds& worlds, ISaver& saver)
        : CurrencyProcessor(worlds, "<sprite name=eventPie> ", &saver) {}

private:
    bool HasPlaceFor(const EventPieCurrencyReward&) override { return IsEventTown(); }
};

// Adds the points of an event, such as those of its quests.
class ThematicEventScoreFinanceProcessor final
    : public CurrencyProcessor<ThematicEventScore, ThematicEventScorePrice, ThematicEventScoreReward> {
public:
    ThematicEventScoreFinanceProcessor(const EcsWorlds& worlds, ISaver& saver)
        : CurrencyProcessor(worlds, "", &saver) {}

private:
    bool CanPay(const ThematicEventScorePrice&) override { return false; }  // it only ever grows
    bool HasPlaceFor(const ThematicEventScoreReward&) override { return IsEventTown(); }
};

// Gives what the town earns in a certain time, and fills the farms that stand outside the chain.
class IdleTimeFinanceProcessor final : public ProcessorOf<SoftCurrencyPrice, IdleTimeReward> {
public:
    IdleTimeFinanceProcessor(const EcsWorlds& worlds, const FinanceNews& news)
        : _worlds(worlds), _news(news) {}

private:
    void Grant(const IdleTimeReward& reward) override {
        GameWorld& game = *_worlds.Game();
        const BigInt income = IncomeOf(reward);
        Increase<SoftCurrency>(game, income);
        _news.idleTimeReward.Raise(income, ValueOf<SoftCurrency>(game), "IdleTimeReward");
        for (const Entity farm : game.Select(All<BusinessBuilding, Opened, Unique>())) {
            Increase<AccumulatedProduct>(farm, ToBigInteger(FarmRate(farm) * reward.idleTime));
        }
    }

    Promise<std::string> RewardLabel(const IdleTimeReward& reward) override {
        return std::string(softIcon) + ToShortString(IncomeOf(reward));
    }

    Reward AsGivenNow(Reward reward) override {
        auto given = std::make_shared<IdleTimeReward>(static_cast<const IdleTimeReward&>(*reward));
        given->brought = IncomeOf(*given);
        return given;
    }

    BigInt IncomeOf(const IdleTimeReward& reward) const {
        if (reward.brought) {
            return *reward.brought;
        }
        constexpr double least = 5;  // so that the reward is worth something at the beginning, too
        return ToBigInteger(std::max(ValueOf<SummaryIncome>(*_worlds.Game()), least) * reward.idleTime);
    }

    const EcsWorlds& _worlds;
    const FinanceNews& _news;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<SoftCurrencyFinanceProcessor>() {
    return Class<SoftCurrencyFinanceProcessor>("Economy.SoftCurrencyFinanceProcessor").Needs<EcsWorlds>();
}
template<>
Type Describe<BigSoftCurrencyFinanceProcessor>() {
    return Class<BigSoftCurrencyFinanceProcessor>("Economy.BigSoftCurrencyFinanceProcessor")
        .Needs<EcsWorlds>();
}
template<>
Type Describe<HardCurrencyFinanceProcessor>() {
    return Class<HardCurrencyFinanceProcessor>("Economy.HardCurrencyFinanceProcessor")
        .Needs<EcsWorlds, ISaver, FinanceNews>();
}
template<>
Type Describe<PieCurrencyFinanceProcessor>() {
    return Class<PieCurrencyFinanceProcessor>("Economy.PieCurrencyFinanceProcessor")
        .Needs<EcsWorlds, ISaver, FinanceNews>();
}
template<>
Type Describe<EventPieCurrencyFinanceProcessor>() {
    return Class<EventPieCurrencyFinanceProcessor>("Economy.EventPieCurrencyFinanceProcessor")
        .Needs<EcsWorlds, ISaver>();
}
template<>
Type Describe<ThematicEventScoreFinanceProcessor>() {
    return Class<ThematicEventScoreFinanceProcessor>("Economy.ThematicEventScoreFinanceProcessor")
        .Needs<EcsWorlds, ISaver>();
}
template<>
Type Describe<IdleTimeFinanceProcessor>() {
    return Class<IdleTimeFinanceProcessor>("Economy.IdleTimeFinanceProcessor")
        .Needs<EcsWorlds, FinanceNews>();
}
