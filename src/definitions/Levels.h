#pragma once

#include "definitions/Buildings.h"
#include "definitions/EventPlacementType.h"
#include "definitions/Quests.h"

#include <optional>

namespace definitions {

enum class LevelType { Campaign = 1, Bonus, ThematicEvent, MiniGame };
enum class SeasonType { Summer, Winter, Spring, Fall, ThematicEvent1, ThematicEvent2 };
std::span<const EnumName> NamesOf(LevelType);
std::span<const EnumName> NamesOf(SeasonType);

constexpr bool IsOfEvent(SeasonType season) {
    return season == SeasonType::ThematicEvent1 || season == SeasonType::ThematicEvent2;
}

// A town: its buildings, quests and rewards.
struct LevelModel {
    void Visit(Fields& f);

    std::vector<std::string> GetManagers(ManagerCardType type) const;
    const RewardList& GetCompleteRewards(bool isFirstTime) const;

    int id = 0;
    LevelType levelType{};
    std::string cityMapIcon;  // its picture on the map
    std::vector<Quest> globalQuests;
    int countCompletedQuestsToNextLevel = 0;  // how many quests open the next town
    RewardList firstLevelRewards;             // for finishing it for the first time
    RewardList defaultLevelRewards;           // for finishing it
    std::vector<Building> buildings;
    std::vector<std::vector<std::string>> managersPerResource;  // the managers of its buildings, by card type
    std::string cityName;                                       // for statistics: the city that it leads to
    std::vector<int> requiredLevels;                            // to be completed before a bonus level
    Price bonusLvlResetTimerPrice;                              // for playing a side town again at once
    float bonusLvlResetTimer = 0;  // until a side town can be played again, in seconds
    std::string levelNameTerm;     // the town's name
    std::string bannerViewName;    // of a side town, like the next two texts
    std::string npcNameTerm;       // who asks for help there
    std::string bonusLvlDescTerm;
    std::optional<SeasonType> rawSeasonType;  // if empty, it is drawn at random
    SeasonType seasonImage{};
};

}  // namespace definitions
