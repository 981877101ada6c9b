#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/DateTime.h"
#include "world/Unlocking.h"

#include <map>
#include <string>
#include <vector>

// Quests, the way to the next city, and the bonus levels.
namespace world {

struct CompletedQuests {  // whose reward was taken
    std::vector<int> value;
};
struct CompletedTimerQuests {  // those with a time limit, which don't count towards the next city
    std::vector<int> value;
};
struct ExpiredQuests {
    std::vector<int> value;
};
struct QuestTimer {
    int questId;
    float durationTimeSec;
    DateTime startTimeUtc;
};
// The values from which the goals of quests count, by the name of the goal.
struct QuestIntParams {
    std::map<std::string, int> value;
};
struct QuestDoubleParams {
    std::map<std::string, double> value;
};
struct QuestBigIntParams {
    std::map<std::string, BigInt> value;
};
struct AvailableGoToNextCity {};
struct NextLevel {};
struct FreeNextLevelReady {};

struct LevelId {
    int value;
};
struct NextLvlRewardsShownCount {
    int value;
};
struct SwitchingLevel {};

struct BonusLvlAttempt {
    int levelId;
};
struct BonusLevelTimeout {};
struct GlobalBonusLevelResetTimer {};  // the attempts in the save have been read
struct BonusLevelsUnlocked {};
struct BonusLevelsUnlockLevelIndex {  // of the city in the campaign, or neverUnlocked
    int value;
};
struct BonusLevelsNotifyState {
    NotifyShowState value;
};
struct BonusLevelsActiveBadgeState {
    NotifyShowState value;
};

}  // namespace world
