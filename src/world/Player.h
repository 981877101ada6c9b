#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/DateTime.h"

#include <string>
#include <vector>

// What belongs to the player. There is one of each.
namespace world {

struct SoftCurrency {  // coins: each city has its own
    BigInt value;
};
struct HardCurrency {  // gems
    double value;
};
struct PieCurrency {
    double value;
};
struct ThematicEventPieCurrency {
    double value;
};
struct ThematicEventScore {
    BigInt value;
};

// In this city.
struct EarnedSoft {
    BigInt value;
};
struct SpentSoft {
    BigInt value;
};
struct EarnedPie {
    double value;
};
struct SpentPie {
    double value;
};
struct EarnedEventPie {
    double value;
};
struct SpentEventPie {
    double value;
};
struct UnclaimedIncome {  // of absences, offered when the player is welcomed back
    double away = 0;      // seconds
    double earning = 0;   // the part of them for which farms went on earning
    BigInt coins;
    double goods = 0;  // of the unique farm
};
struct CollectedCardsCount {
    double value;
};
struct QuestAdViewsCount {
    int value;
};

struct CountShowedAds {  // in the whole game
    int value;
};
struct NoAdsPurchased {};
struct VideosMissing {};   // this build never shows one
struct GrantedPurchases {  // from the store, by their transactions
    std::vector<std::string> value;
};
struct IdleTimeOfferPurchased {};
struct RateUsShowed {};
struct PassedTutorialSteps {  // ascending
    std::vector<int> value;
};
struct GameStartTime {
    DateTime value;
};

enum class ThematicEventStateType { None, Available, Started, Finished };

struct CurrentThematicEvent {
    ThematicEventStateType state;
    std::string modelId;
    int levelId;
    DateTime startDate;
    Duration duration;
    bool isVisited;
};
struct RequiredLevelThematicEvent {
    int value;
};
struct ThematicEventsRank {
    int rankQuestsCompletedCount;
    int currentRank;  // 0 before the event was entered
    bool needAlert;
};
struct ThematicEventCompletedQuests {
    int value;
};
struct ThematicEventFinishedQuests {  // in its town, with rewards not yet taken
    std::vector<int> value;
};
struct UseEventPieCurrency {};  // in the town of an event

}  // namespace world
