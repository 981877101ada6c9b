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
    ChestReward chest;
    chest.conditionals = {Between<PieChestConditional>(10, 10), Between<PieChestConditional>(5, 15),
                          Between<ManagersCardChestConditional>(3, 3),
                          Between<CollectionItemChestConditional>(1, 2)};
    const quests::RewardTexts texts = quests::Preview(chest);
    EXPECT_EQ(texts.pies, "15+");
    EXPECT_EQ(texts.cards, "3");
    EXPECT_EQ(texts.collectionItems, "1-2");
    EXPECT_EQ(quests::Preview(PieCurrencyReward(12000)).pies, "12 K");
    EXPECT_EQ(quests::Preview(HardCurrencyReward(10)).pies, "");
}

}  // namespace
