#include "definitions/RewardLooks.h"

#include "definitions/Rewards.h"
#include "engine/core/FindIn.h"
#include "foundation/ScientificNotation.h"

#include <typeinfo>

namespace definitions {

namespace {

struct Line {
    const std::type_info& kind;
    RewardLook look;
    double (*amount)(const IReward& reward) = nullptr;
};

template<class Kind>
Line Money(RewardLook look) {
    look.hasPlainCard = true;
    return {typeid(Kind), look, [](const IReward& reward) {
                const auto& amount = static_cast<const Kind&>(reward).Amount();
                if constexpr (std::is_same_v<decltype(amount), const BigInt&>) {
                    return amount.ToDouble();
                } else {
                    return amount;
                }
            }};
}

template<class Kind, int Kind::*count>
Line Things(RewardLook look = {}) {
    return {typeid(Kind), look, [](const IReward& reward) {
                return static_cast<double>(static_cast<const Kind&>(reward).*count);
            }};
}

// Every reward in the data has a line. With an empty one, only its picture and its own title are shown.
const Line lines[] = {
    {typeid(ChestReward), {.order = 0}},
    Money<HardCurrencyReward>({.term = "Shop/Hard",
                               .noticeTerm = "Window/Reward/Hard/Title",
                               .smallPicture = "Quest_icon_Hard",
                               .counter = Counter::Gems,
                               .order = 10}),
    Money<PieCurrencyReward>({.term = "Shop/Pies",
                              .noticeTerm = "Window/Reward/Pie/Title",
                              .smallPicture = "Quest_icon_Earn_Rosettes",
                              .counter = Counter::Pies,
                              .order = 20}),
    Money<EventPieCurrencyReward>({.term = "Shop/Pies",
                                   .noticeTerm = "Window/Reward/Pie/Title",
                                   .smallPicture = "mv_Quest_icon_Earn_Rosettes",
                                   .counter = Counter::Pies,
                                   .order = 20}),
    Money<SoftCurrencyReward>(
        {.term = "Shop/Soft", .smallPicture = "Quest_icon_Soft", .counter = Counter::Coins, .order = 30}),
    Money<BigSoftCurrencyReward>(
        {.term = "Shop/Soft", .smallPicture = "Quest_icon_Soft", .counter = Counter::Coins, .order = 40}),
    {typeid(IdleTimeReward), {.term = "Shop/IdleTime", .counter = Counter::Coins}},
    Things<ManagersCardReward, &ManagersCardReward::countCards>(
        {.smallPicture = "Quest_icon_cards", .counter = Counter::Cards, .order = 50}),
    Money<ThematicEventScoreReward>({.term = "Shop/ThematicEventScore",
                                     .noticeTerm = "Window/Reward/ThematicEventScore/Title",
                                     .order = 70}),
    Things<CollectionReward, &CollectionReward::count>(),
    Things<CollectionItemReward, &CollectionItemReward::count>(),
    Things<ManagerCardCountReward, &ManagerCardCountReward::cardCount>(),
    Things<IncreaseBuildingLevelToStepReward, &IncreaseBuildingLevelToStepReward::rewardedLevels>(),
    {typeid(PackReward), {}},
    {typeid(NoAdsReward), {}},
    {typeid(DoubleIncomeReward), {}},
    {typeid(OfflineIncomeTimeReward), {}},
};

const Line* LineOf(const IReward& reward) {
    return FindIn(lines, [&reward](const Line& one) { return one.kind == typeid(reward); });
}

}  // namespace

const RewardLook& LookOf(const IReward& reward) {
    static constexpr RewardLook other;
    const Line* line = LineOf(reward);
    return line ? line->look : other;
}

double AmountOf(const IReward& reward) {
    const Line* line = LineOf(reward);
    return line && line->amount ? line->amount(reward) : 0;
}

std::string AmountText(const IReward& reward) {
    const Line* line = LineOf(reward);
    return line && line->amount ? foundation::ToShortString(line->amount(reward)) : "";
}

}  // namespace definitions
