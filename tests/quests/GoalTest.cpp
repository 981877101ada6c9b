#include "../economy/Level.h"
#include "definitions/QuestTriggers.h"
#include "engine/core/Log.h"
#include "quests/Goal.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Offers.h"

#include <gmock/gmock.h>

using namespace definitions;
using namespace world;

namespace {

std::string ToText(const quests::Amount& amount) {
    return std::visit(
        [](const auto& number) {
            if constexpr (std::is_same_v<std::decay_t<decltype(number)>, BigInt>) {
                return number.ToText();
            } else {
                return ::ToText(static_cast<double>(number));
            }
        },
        amount);
}

class Goals : public testing::Test {
protected:
    Goals() { level.Start(); }

    // The amounts that are told at first, and after the change.
    std::string Hear(std::string_view quantity, Callback<void(GameWorld&)> change) {
        std::string heard;
        Lifetime life;
        quests::Watch(life, level.game, quantity,
                      [&heard](const quests::Amount& amount) { heard += ToText(amount) + " "; });
        heard += "| ";
        change(level.game);
        return heard;
    }

    // How far the player is, as the card shows it.
    static std::string Progress(const quests::QuestProgress& progress) {
        return progress.current + "/" + progress.target + " " + ::ToText(progress.fill);
    }

    economy::Level level;
};

TEST_F(Goals, HearOnlyOfTheirOwnQuantity) {
    const auto setLevel = [this](int number, int to) { level.Building(number).Replace<BuildingConfig>(to); };
    EXPECT_EQ(Hear("UpgradeBuildingTrigger(1)",
                   [&](GameWorld&) {
                       setLevel(0, 5);
                       setLevel(1, 7);
                   }),
              "1 | 7 ");
    EXPECT_EQ(Hear("UpgradeBuildingTrigger(99)", [&](GameWorld&) { setLevel(0, 6); }), "0 | ");
    EXPECT_EQ(Hear("UpgradeAllBuildingsTrigger()", [&](GameWorld&) { setLevel(0, 7); }), "13 | 14 ");
    EXPECT_EQ(Hear("NewBusinessTrigger",
                   [&](GameWorld&) {
                       level.Step(.1f);  // recomputes all farms
                       level.Building(2).Set<Opened>(true);
                   }),
              "0 | 1 ");
    EXPECT_EQ(Hear("Models.EcsTriggers.QuestCompletedTrigger",
                   [](GameWorld& game) {
                       game.Replace<CompletedQuests>(std::vector{4});
                       game.Replace<CompletedQuests>(std::vector{4, 2});
                   }),
              "| 4 2 ");
    EXPECT_EQ(Hear("StartHeliTrigger",
                   [](GameWorld& game) {
                       game.Add<HeliBonus>();
                       const Entity bonus = game.EntityOf<HeliBonus>();
                       bonus.Add<Timer>(0.f, 5.f);
                       bonus.Replace<Timer>(1.f, 5.f);
                       bonus.Remove<Timer>();
                   }),
              "0 | 1 ");
    EXPECT_EQ(Hear("AdViewsCountTrigger",
                   [](GameWorld& game) {
                       game.Replace<QuestAdViewsCount>(2);
                       game.Set<NoAdsPurchased>(true);
                       game.Replace<QuestAdViewsCount>(3);
                   }),
              "0 | 2 2 3 ");
    EXPECT_THROW(Hear("NoTrigger", [](GameWorld&) {}), std::invalid_argument);
}

TEST_F(Goals, CountFromWhereTheyBegan) {
    TargetValueQuestTrigger pies;
    pies.ecsTrigger = "EarnedPieTrigger()";
    pies.target = 500;
    pies.fromCurrentPlayerValue = true;
    level.game.Replace<EarnedPie>(1200.);
    std::string seen;
    for (const double earned : {1200., 1450., 1800.}) {
        level.game.Replace<EarnedPie>(earned);
        quests::Goal goal(pies, level.game);  // each time as after a restart
        Lifetime life;
        goal.progressed.Subscribe(
            life, [&seen](const quests::QuestProgress& progress) { seen += Progress(progress) + ", "; });
        goal.Start();
    }
    EXPECT_EQ(seen, "0/500 0, 250/500 0.5, 600/500 1, ");
    EXPECT_EQ(level.game.Get<QuestDoubleParams>().value,
              (std::map<std::string, double>{
                  {"Models.Quests.Triggers.TargetAllTriggerModels.EcsTriggers.EarnedPieTrigger500", 1200}}));
    EXPECT_TRUE(quests::IsReached(pies, level.game));
}

TEST_F(Goals, ForVideosAreReachedOnceAdsAreRemoved) {
    TargetViewedAdsTrigger videos;
    videos.ecsTrigger = "AdViewsCountTrigger()";
    videos.target = 3;
    level.game.Replace<QuestAdViewsCount>(7);
    EXPECT_FALSE(quests::IsReached(videos, level.game));
    level.game.Replace<QuestAdViewsCount>(0);
    quests::Goal goal(videos, level.game);
    Lifetime life;
    bool isReached = false;
    goal.reached.Subscribe(life, [&isReached] { isReached = true; });
    goal.Start();
    EXPECT_FALSE(isReached);
    level.game.Set<NoAdsPurchased>(true);  // before the player has seen any
    EXPECT_TRUE(isReached && quests::IsReached(videos, level.game));
}

TEST_F(Goals, KeepWatchedVideosWhenTheGameIsClosed) {
    TargetViewedAdsTrigger videos;
    videos.ecsTrigger = "AdViewsCountTrigger()";
    videos.target = 2;
    level.game.Replace<QuestAdViewsCount>(7);
    quests::Goal(videos, level.game).Start();
    level.game.Replace<QuestAdViewsCount>(9);
    EXPECT_TRUE(quests::IsReached(videos, level.game)) << "at the next start";
}

TEST_F(Goals, OfTheWrongKindSayWhichIsRight) {
    TargetAllTrigger coins;
    coins.ecsTrigger = "HasSoftTrigger()";
    LogCapture log;
    EXPECT_FALSE(quests::IsReached(coins, level.game));
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("a TargetValueBigIntegerTrigger can")));
}

TEST_F(Goals, OfAllTownsCanBeReached) {
    LogCapture log;
    for (const LevelModel& town : level.Get<shell::DefinitionsHolder>().All<LevelModel>()) {
        for (const definitions::Quest& quest : town.globalQuests) {
            ASSERT_TRUE(quest.questTrigger);
            quests::IsReached(*quest.questTrigger, level.game);
        }
    }
    EXPECT_THAT(log.Take(), testing::IsEmpty());
}

}  // namespace
