#include "definitions/Levels.h"

#include "engine/core/Fields.h"

using namespace definitions;

namespace {

constexpr EnumName levelNames[] = {{"Campaign", 1}, {"Bonus", 2}, {"ThematicEvent", 3}, {"MiniGame", 4}};
constexpr EnumName seasonNames[] = {{"Summer", 0}, {"Winter", 1},         {"Spring", 2},
                                    {"Fall", 3},   {"ThematicEvent1", 4}, {"ThematicEvent2", 5}};

}  // namespace

std::span<const EnumName> definitions::NamesOf(LevelType) { return levelNames; }
std::span<const EnumName> definitions::NamesOf(SeasonType) { return seasonNames; }

void LevelModel::Visit(Fields& f) {
    f("Id", id)("LevelType", levelType)("CityMapIcon", cityMapIcon)("GlobalQuests", globalQuests);
    f("CountCompletedQuestsToNextLevel", countCompletedQuestsToNextLevel);
    f("FirstLevelRewards", firstLevelRewards)("DefaultLevelRewards", defaultLevelRewards);
    f("Buildings", buildings)("_levelsManagersPerResource", managersPerResource);
    f("CityName", cityName)("RequiredLevels", requiredLevels);
    f("BonusLvlResetTimerPrice", bonusLvlResetTimerPrice)("BonusLvlResetTimer", bonusLvlResetTimer);
    f("LevelNameTerm", levelNameTerm)("BannerViewName", bannerViewName)("NpcNameTerm", npcNameTerm);
    f("BonusLvlDescTerm", bonusLvlDescTerm)("RawSeasonType", rawSeasonType)("SeasonImage", seasonImage);
}

std::vector<std::string> LevelModel::GetManagers(ManagerCardType type) const {
    const auto index = static_cast<std::size_t>(type);
    return index < managersPerResource.size() ? managersPerResource[index] : std::vector<std::string>();
}

const RewardList& LevelModel::GetCompleteRewards(bool isFirstTime) const {
    return isFirstTime && !firstLevelRewards.empty() ? firstLevelRewards : defaultLevelRewards;
}
