#include "economy/FinanceProcessor.h"

#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "economy/FinanceTable.h"
#include "economy/IFinanceScreens.h"
#include "economy/ISaver.h"
#include "economy/InsufficientlyException.h"
#include "economy/TypedProcessor.h"
#include "engine/core/Expect.h"
#include "engine/core/Failure.h"
#include "engine/core/Scope.h"
#include "engine/device/Localisation.h"
#include "foundation/Collections.h"
#include "world/EcsWorlds.h"

#include <algorithm>

using namespace economy;
using namespace definitions;

namespace {

constexpr const char* cantGrant = "Unknown reward type";

class Running {
public:
    explicit Running(int& count) : _count(count) { ++_count; }
    ~Running() { --_count; }
    Running(const Running&) = delete;

private:
    int& _count;
};

bool IsChest(const Reward& reward) { return dynamic_cast<const ChestReward*>(reward.get()); }

Reward ChestOf(const PackReward& pack) {
    return std::make_shared<ChestReward>(pack.term, pack.chestViewId,
                                         std::vector<std::shared_ptr<const ChestConditional>>{
                                             std::make_shared<RewardChestConditional>(pack.rewards)});
}

// The first chest also holds the rest of the pack.
RewardList ChestsOf(const PackReward& pack) {
    RewardList chests;
    RewardList others;
    std::ranges::partition_copy(pack.rewards, std::back_inserter(chests), std::back_inserter(others),
                                IsChest);
    if (chests.empty()) {
        return {};
    }
    auto first = std::make_shared<ChestReward>(static_cast<const ChestReward&>(*chests.front()));
    first->additionalRewards = std::move(others);
    chests.front() = std::move(first);
    return chests;
}

// One reward that can't be given doesn't hold back the others. The whole fails only if nothing was given, so
// that trying again never gives anything twice.
void TellOfMissing(const std::exception_ptr& failure, bool hasOthers, std::string_view what) {
    if (failure && !hasOthers) {
        std::rethrow_exception(failure);
    }
    if (failure) {
        ReportFailure(FailureKind::Flow, failure, what);
    }
}

template<class T>
std::runtime_error Unknown(const char* what, const std::shared_ptr<const T>& object) {
    const T* exact = object.get();
    return std::runtime_error(what + (exact ? ShortNameOf(typeid(*exact)) : "nothing"));
}

}  // namespace

FinanceProcessor::FinanceProcessor(Scope& application, const world::EcsWorlds& worlds,
                                   const Localisation& texts, ISaver& saver, Maybe<IFinanceScreens> screens)
    : life(application.life), _worlds(worlds), _texts(texts), _saver(saver), _screens(screens) {
    for (const FinanceLine& line : FinanceTable()) {
        TypedProcessor* processor = &application.Get<TypedProcessor>(line.processor);
        _handled.emplace_back(*line.handled.info, processor);
        foundation::AddOnce(_processors, processor);
    }
}

TypedProcessor* FinanceProcessor::Find(const std::type_info& exact) const {
    const auto found = std::ranges::find(_handled, std::type_index(exact), &Handled::exact);
    return found == _handled.end() ? nullptr : found->processor;
}

void FinanceProcessor::AfterLevelLoaded() {
    Lifetime& level = _level.Begin(life);
    for (TypedProcessor* processor : _processors) {
        processor->AfterLevelLoaded(level);
    }
}

void FinanceProcessor::BeforeLevelUnloaded() {
    _level.End();
    for (TypedProcessor* processor : _processors) {
        processor->ForgetAll();
    }
}

TypedProcessor* FinanceProcessor::PayerOf(const Price& price) const {
    return _worlds.Game() ? Find(price) : nullptr;  // without a level there is no money
}

bool FinanceProcessor::IsEnough(const Price& price) {
    Expect(price != nullptr, "Only a price can be paid.");
    TypedProcessor* processor = PayerOf(price);
    return processor && processor->IsEnough(*price);
}

void FinanceProcessor::SubscribeEnoughChanged(Lifetime& listenerLife, const Price& price,
                                              Callback<void(bool)> listener) {
    if (TypedProcessor* processor = PayerOf(price)) {
        processor->SubscribeEnoughChanged(listenerLife, price, std::move(listener));
    }
}

Promise<> FinanceProcessor::PayFor(std::vector<Price> prices, Reward bought) {
    if (bought && _worlds.Game() && !CanGrant(bought)) {
        throw std::runtime_error(cantGrant);
    }
    const Price missing = co_await PayAll(std::move(prices), bought);
    if (!missing) {
        co_return;
    }
    if (_screens) {
        co_await _screens->NotifyInsufficient(missing);
    }
    throw InsufficientlyException(missing);
}

// Checks each price again before taking it: two of them may need the same money, and it may be spent while a
// video runs.
Promise<Price> FinanceProcessor::PayAll(std::vector<Price> prices, Reward bought) {
    for (const Price& price : prices) {
        if (!IsEnough(price)) {
            co_return price;
        }
    }
    auto next = prices.begin();
    try {
        for (; next != prices.end() && IsEnough(*next); ++next) {
            co_await Pay(*next, bought);
        }
    } catch (...) {
        PutBack({prices.begin(), next});
        throw;
    }
    if (next != prices.end()) {
        PutBack({prices.begin(), next});
        co_return *next;
    }
    for (const Price& price : prices) {
        Find(price)->Forget(price);
    }
    co_return nullptr;
}

void FinanceProcessor::PutBack(std::span<const Price> prices) {
    for (const Price& price : prices) {
        if (TypedProcessor* processor = PayerOf(price)) {
            processor->PutBack(*price);
        }
    }
}

Promise<> FinanceProcessor::Pay(Price price, Reward bought) {
    TypedProcessor& processor = *PayerOf(price);
    std::optional<Running> running(_running);
    const Promise<> payment = processor.Process(*price, bought);
    co_await processor.BusyWith(payment);
    running.reset();
    co_await payment;
}

Promise<> FinanceProcessor::Process(Reward reward, Entity context, RewardViewOptions options) {
    co_await Give(std::move(reward), context, options);
    co_await ShowNotices();
}

Promise<> FinanceProcessor::ShowNotices() { return _screens ? _screens->ShowNotices() : Promise<>(); }

Promise<> FinanceProcessor::Give(Reward reward, Entity context, RewardViewOptions options) {
    if (const auto* pack = dynamic_cast<const PackReward*>(reward.get())) {
        if (!pack->IsShowViaChest()) {
            const RewardList chests = ChestsOf(*pack);
            if (!chests.empty()) {
                return OpenEach(chests, context, RewardViewOptions::Default);
            }
            GrantPack(*pack);
            return {};
        }
        reward = ChestOf(*pack);
    }
    if (IsChest(reward)) {
        return OpenEach({reward}, context, options);
    }
    GrantOne(std::move(reward), options);
    return {};
}

TypedProcessor& FinanceProcessor::GranterOf(const Reward& reward) const {
    Expect(_worlds.Game(), "A reward is granted while a level is there.");
    TypedProcessor* processor = Find(reward);
    if (!processor) {
        throw std::runtime_error(cantGrant);
    }
    return *processor;
}

Reward FinanceProcessor::AsGivenNow(Reward reward) const {
    TypedProcessor* const granter = _worlds.Game() ? Find(reward) : nullptr;
    return granter ? granter->AsGivenNow(reward) : reward;
}

void FinanceProcessor::Grant(Reward& reward) {
    TypedProcessor& granter = GranterOf(reward);
    reward = granter.AsGivenNow(reward);
    granter.Process(*reward);
}

void FinanceProcessor::GrantOne(Reward reward, RewardViewOptions options) {
    Grant(reward);
    if (_screens && !Has(options, RewardViewOptions::DisableNotify)) {
        _screens->QueueNotice(reward);
    }
}

// The player has everything in the pack before the notice appears, and may leave during it.
void FinanceProcessor::GrantPack(const PackReward& pack) {
    auto given = std::make_shared<PackReward>(pack);
    given->rewards.clear();
    {
        const auto held = _saver.HoldSaves();
        std::exception_ptr failure;
        for (Reward reward : pack.rewards) {
            try {
                Grant(reward);
                given->rewards.push_back(std::move(reward));
            } catch (...) {
                failure = std::current_exception();
            }
        }
        TellOfMissing(failure, !given->rewards.empty(), "a reward of a pack");
        _saver.Save(true);
    }
    if (_screens) {
        _screens->QueueNotice(given);
    }
}

// The player has the contents of all the chests before the first one opens.
Promise<> FinanceProcessor::OpenEach(const RewardList& chests, Entity context, RewardViewOptions options) {
    Expect(bool(_screens), "There is no screen that opens a chest.");
    const auto held = _saver.HoldSaves();
    std::vector<Promise<>> opened;
    std::exception_ptr failure;
    for (const Reward& one : chests) {
        try {
            opened.push_back(
                _screens->OpenChest(std::static_pointer_cast<const ChestReward>(one), context, options));
        } catch (...) {
            failure = std::current_exception();
        }
    }
    TellOfMissing(failure, !opened.empty(), "a chest of several");
    return All(opened);
}

bool FinanceProcessor::CanGrant(const Reward& reward) const {
    if (!_worlds.Game()) {
        return false;
    }
    const bool opensChests = _screens && _screens->CanOpenChests();
    const auto canGrant = [this, opensChests](const Reward& one) {
        TypedProcessor* processor = Find(one);
        return IsChest(one) ? opensChests : processor && processor->CanGrant(*one);
    };
    if (const auto* pack = dynamic_cast<const PackReward*>(reward.get())) {
        return (opensChests || !pack->IsShowViaChest()) && std::ranges::all_of(pack->rewards, canGrant);
    }
    return canGrant(reward);
}

Promise<std::string> FinanceProcessor::GetLabel(Price price) {
    TypedProcessor* processor = Find(price);
    if (!processor) {
        throw Unknown("Unknown price type ", price);
    }
    co_return co_await processor->GetLabel(*price);
}

Promise<std::string> FinanceProcessor::GetLabel(Reward reward) {
    if (const auto* pack = dynamic_cast<const PackReward*>(reward.get())) {
        co_return _texts.Translate(pack->term);
    }
    TypedProcessor* processor = Find(reward);
    if (!processor) {
        throw Unknown("Unknown reward type: ", reward);
    }
    Expect(_worlds.Game(), "What a reward brings depends on the level.");
    co_return co_await processor->GetLabel(*reward);
}

template<>
Type Describe<FinanceProcessor>() {
    return Class<FinanceProcessor>("Economy.FinanceProcessor")
        .Is<IFinanceProcessor>()
        .Needs<Scope, world::EcsWorlds, Localisation, ISaver, Maybe<IFinanceScreens>>();
}
