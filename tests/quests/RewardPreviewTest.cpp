#include "../economy/Level.h"
#include "chests/ChestForecast.h"
#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "quests/QuestInfoController.h"

#include <gtest/gtest.h>

namespace {

using namespace definitions;

template<class Rule>
std::shared_ptr<const ChestConditional> Between(double least, double most) {
    return std::make_shared<Rule>(RandomGeneratorMode::MinMax, least, most);
}

TEST(RewardPreview, TellsWhatAChestGivesAtLeast) {
    economy::Level level;
    level.Start();
    const chests::ChestForecast forecast(level.game, level.Get<shell::DefinitionsHolder>(),
                                         level.Get<economy::ICampaign>());
    const auto preview = [&forecast](const IReward& reward) { return quests::Preview(reward, forecast); };
    auto cards = std::make_shared<ManagersCardChestConditional>(RandomGeneratorMode::MinMax, 3, 3);
    cards->useManagersFromLevel = 1;
    ChestReward chest;
    chest.conditionals = {Between<PieChestConditional>(10, 10), Between<PieChestConditional>(5, 15), cards,
                          Between<CollectionItemChestConditional>(1, 2)};
    const quests::RewardTexts texts = preview(chest);
    EXPECT_EQ(texts.pies, "15+");
    EXPECT_EQ(texts.cards, "3");
    EXPECT_EQ(texts.collectionItems, "1-2");
    EXPECT_EQ(preview(PieCurrencyReward(12000)).pies, "12 K");
    EXPECT_EQ(preview(HardCurrencyReward(10)).pies, "");
}

}  // namespace
