#pragma once

#include "definitions/Quests.h"
#include "definitions/Shop.h"

#include <string>

namespace definitions {

struct FreeViewFilter final : IViewFilter {};  // always shown

// Always shown. After it was taken for a video, it is locked for a while.
struct FreeChestViewFilter final : IViewFilter {};
struct FreeHardCurrencyViewFilter final : IViewFilter {};
struct FreePieCurrencyViewFilter final : IViewFilter {};
struct FreeSoftCurrencyViewFilter final : IViewFilter {};
struct FreeTimeRewindViewFilter final : IViewFilter {};

// Shown until it is bought; what it gives lasts for ever.
struct NoAdsViewFilter final : IViewFilter {};
struct DoubleIncomeViewFilter final : IViewFilter {};
struct OfflineIncomeTimeViewFilter final : IViewFilter {};

// Shown while the offer lasts. One with a timer ends by itself.
struct StarterPackViewFilter : IViewFilter {};
struct StarterPackTimerViewFilter final : StarterPackViewFilter {
    void Visit(Fields& f);

    int secondsDuration = 0;  // how long the starter pack can be bought
};

struct LevelOfferViewFilter : IViewFilter {
    explicit LevelOfferViewFilter(int levelId = 0) : levelId(levelId) {}
    void Visit(Fields& f);

    int levelId;
};
struct LevelOfferTimerViewFilter final : LevelOfferViewFilter {
    explicit LevelOfferTimerViewFilter(int levelId = 0, int secondsDuration = 0)
        : LevelOfferViewFilter(levelId), secondsDuration(secondsDuration) {}
    void Visit(Fields& f);

    int secondsDuration;  // how long the town's offer can be bought
};

// Shown when one goal is reached, and for sale when the other one is. A missing goal counts as reached.
struct TriggerViewFilter final : IViewFilter {
    void Visit(Fields& f);

    std::string term;  // says what the player has to do for it
    std::shared_ptr<const IQuestTrigger> ecsTriggerVisible;
    std::shared_ptr<const IQuestTrigger> ecsTriggerAvailable;
};

struct ViewedAdChest final : IViewedItem {};
struct ViewedLevelOffer final : IViewedItem {};
struct ViewedOffer final : IViewedItem {
    explicit ViewedOffer(int type = 0) : type(type) {}
    void Visit(Fields& f);

    int type;  // the offer's number
};

}  // namespace definitions
