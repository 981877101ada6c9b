#include "Town.h"
#include "chests/ChestRewardsGameState.h"
#include "engine/stage/Button.h"
#include "engine/stage/Object.h"
#include "notices/RewardNoticeController.h"
#include "quests/ILevelQuests.h"
#include "quests/Quest.h"
#include "quests/QuestInfoGameState.h"
#include "scene/BuildingView.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "tutorial/GameHelperController.h"
#include "tutorial/TapGuide.h"
#include "tutorial/TutorialArrowView.h"
#include "ui/CameraMove.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/Visuals.h"

#include <gmock/gmock.h>

namespace {

using states::GameStateMachine;

class QuestInfo : public testing::Test {
protected:
    QuestInfo() { town.Play(2); }

    quests::Quest& QuestAt(std::size_t place) {
        return *town.Get<quests::ILevelQuests>().CurrentQuests()[place];
    }
    void Open(quests::Quest& quest) {
        town.Get<GameStateMachine>().Enter<quests::QuestInfoGameState>(&quest);
    }
    bool OnFarm() { return town.Get<GameStateMachine>().IsActive<states::CoreGameState>(); }
    void Open(int building) {
        Building(building).Set<world::Opened>(true);
        Building(building).Set<world::Closed>(false);
    }
    Entity Building(int number) { return world::GetBuildingEntity(town.Game(), number); }

    play::Town town{1};
};

TEST_F(QuestInfo, LeadsToTheGoalOfAnOpenQuest) {
    Open(2);
    town.Play(3);      // the camera goes there first
    Open(QuestAt(1));  // asks for the second farm
    town.Play(.4);
    const scene::BuildingView& farm = *Building(3).Get<world::BuildingViewRef>().buildingView;
    EXPECT_TRUE(town.Get<ui::CameraMove>().Sees(farm.UpgradeRefPoint().WorldPosition()));
    const Object& hand = town.Get<tutorial::TutorialArrowView>().Owner();
    town.Play(.4);
    EXPECT_EQ(hand.alpha, 1);
    EXPECT_TRUE(OnFarm()) << "where the player can act at once";
    town.Play(1.2);
    EXPECT_EQ(hand.alpha, 0);
}

// The bar with the quests of the town lies above their cards.
TEST_F(QuestInfo, TheHandAtACardIsAboveAllControls) {
    tutorial::TutorialArrowView& hand = town.Get<tutorial::TutorialArrowView>();
    hand.Show(town.engine.loop.Require("quest2"), definitions::TutorialArrowDirection::Down, {});
    EXPECT_EQ(hand.Owner().Parent(), town.engine.loop.Find("mainScreen"));
}

TEST_F(QuestInfo, PaysAFinishedQuestAndReturnsToTheFarm) {
    quests::Quest& first = QuestAt(0);
    Open(2);
    Building(2).Replace<world::BuildingConfig>(5);
    Building(0).Replace<world::BuildingConfig>(10);
    ASSERT_TRUE(first.IsCompleted());
    town.Get<notices::RewardNoticeController>().AddToQueue(economy::CustomNoticeModel());
    Open(first);
    EXPECT_TRUE(OnFarm()) << "even while there is news to read";
    town.Get<notices::RewardNoticeController>().ClearQueue();
    town.Play(3);
    EXPECT_EQ(world::GetManagerEntity(town.Game(), "Milk_Manager").Get<world::CountCards>().value, 1);
    ASSERT_NE(&QuestAt(0), &first);
    town.Get<notices::RewardNoticeController>().ClearQueue();
    town.Play(1);
    Open(QuestAt(0));  // gives a chest
    town.Play(1);
    EXPECT_TRUE(town.Get<GameStateMachine>().IsActive<chests::ChestRewardsGameState>());
    town.Get<GameStateMachine>().GoBack();
    EXPECT_TRUE(OnFarm());
}

// The hand first shows the goods that are closest to becoming coins, but a reward comes before all goods.
TEST_F(QuestInfo, TheHandShowsIdlePlayersRewardsBeforeGoods) {
    const auto& hand = town.Get<tutorial::TutorialArrowView>();
    const Button& station = *town.Get<tutorial::TapGuide>().Find(0, definitions::BuildingButtonEnum::Collect);
    Open(2);
    Building(2).Set<world::ProductReady>(true);
    Building(1).Replace<world::AccumulatedProduct>(BigInt(10));
    town.Play(2);
    const Vec2 place = town.engine.loop.cameras.WorldToUi() * station.Owner().WorldPosition();
    EXPECT_LT((hand.Owner().WorldPosition() - place).Length(), 10);
    Building(2).Replace<world::BuildingConfig>(5);
    station.clicked.Raise();
    town.Play(2);
    EXPECT_EQ(hand.Owner().alpha, 0) << "while the player reads the news of a farm";
    town.Get<notices::RewardNoticeController>().ClearQueue();
    town.Play(2);
    ASSERT_TRUE(hand.PartOfInterface());
    EXPECT_EQ(hand.PartOfInterface()->Parent()->name, "quest1");

    town.Get<GameStateMachine>().HideAllWindows();  // for a scene on the farm
    town.Play(2);
    EXPECT_EQ(hand.Owner().alpha, 0);
    town.Get<GameStateMachine>().ShowCurrentWindows();
    town.Play(2);
    EXPECT_EQ(hand.Owner().alpha, 1);
}

// Where goods pile up, the next building is too small. A new farm is worth more than enlarging that one.
TEST_F(QuestInfo, TheHandShowsIdlePlayersWhatTheyCanBuy) {
    const Object& hand = town.Get<tutorial::TutorialArrowView>().Owner();
    const auto pointsAt = [&](int building) {
        town.engine.loop.Layout();
        town.Play(2);
        const Button& price =
            *town.Get<tutorial::TapGuide>().Find(building, definitions::BuildingButtonEnum::Build);
        const Vec2 place = town.engine.loop.cameras.WorldToUi() * price.Owner().WorldPosition();
        return hand.alpha == 1 && (hand.WorldPosition() - place).Length() < 60;
    };
    Open(2);
    Building(0).Set<world::Automation>(true);
    Building(1).Set<world::Automation>(true);
    Building(2).Replace<world::AccumulatedProduct>(BigInt(30));
    town.Game().Replace<world::SoftCurrency>(BigInt(60));
    town.Play(3);
    town.Get<notices::RewardNoticeController>().ClearQueue();
    town.Play(2);
    EXPECT_EQ(hand.alpha, 0);
    Building(1).Replace<world::AccumulatedProduct>(BigInt(1000));
    EXPECT_TRUE(pointsAt(0));
    town.Game().Replace<world::SoftCurrency>(BigInt(0));
    town.Play(2);
    EXPECT_EQ(hand.alpha, 0);
    town.Game().Replace<world::SoftCurrency>(BigInt(160));
    EXPECT_TRUE(pointsAt(3));
}

// Such a farm is ready only for a moment, before the manager starts the next round.
TEST_F(QuestInfo, TheHandLeavesOutFarmsWithAManager) {
    Open(2);
    Open(4);
    town.Play(1);
    const auto isShownAHint = [&] {
        Building(2).Set<world::ProductReady>(false);
        Building(4).Set<world::ProductReady>(true);
        return town.Get<tutorial::GameHelperController>().ShowGameHint(true).Pending();
    };
    EXPECT_TRUE(isShownAHint());
    Building(4).Set<world::Automation>(true);
    EXPECT_FALSE(isShownAHint());
}

}  // namespace
