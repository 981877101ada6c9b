#include "Town.h"
#include "definitions/GlobalConstants.h"
#include "engine/stage/Object.h"
#include "quests/ILevelQuests.h"
#include "quests/Quest.h"
#include "quests/QuestInfoGameState.h"
#include "scene/BuildingView.h"
#include "shell/DefinitionsHolder.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "tutorial/TutorialArrowView.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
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
    Entity Building(int number) { return world::GetBuildingEntity(town.Game(), number); }

    play::Town town{1};
};

TEST_F(QuestInfo, LeadsToTheGoalOfAnOpenQuest) {
    Building(2).Set<world::Opened>(true);
    Building(2).Set<world::Closed>(false);
    town.Play(3);  // the camera follows the fog first
    Open(QuestAt(1));  // to open the second farm
    town.Play(.4);
    const scene::BuildingView& farm = *Building(3).Get<world::BuildingViewRef>().buildingView;
    EXPECT_NEAR(town.engine.loop.cameras.world.position.y, farm.CameraFocusPosition().y, .1f);
    const Object& hand = town.Get<tutorial::TutorialArrowView>().Owner();
    town.Play(.4);
    EXPECT_EQ(hand.alpha, 1);
    town.Get<GameStateMachine>().PressBack();
    town.Play(.2);
    EXPECT_FALSE(OnFarm());
    town.Play(1);
    EXPECT_TRUE(OnFarm());
    EXPECT_EQ(hand.alpha, 0);
}

TEST_F(QuestInfo, PaysWhatIsDoneAndReturns) {
    quests::Quest& first = QuestAt(0);
    Building(2).Set<world::Opened>(true);
    Building(2).Set<world::Closed>(false);
    Building(2).Replace<world::BuildingConfig>(5);
    ASSERT_TRUE(first.IsCompleted());
    Open(first);
    town.Play(3);
    EXPECT_EQ(world::GetManagerEntity(town.Game(), "Milk_Manager").Get<world::CountCards>().value, 1);
    EXPECT_NE(&QuestAt(0), &first);
}

}  // namespace
