#include "engine/core/Scope.h"
#include "states/IdleHints.h"

#include <gtest/gtest.h>

namespace {

struct Hints final : tutorial::IHints {
    Promise<bool> ShowGameHint(bool mayMoveView) override {
        asked += mayMoveView ? 'G' : 'g';
        return game;
    }
    void ShowQuestHint() override { asked += 'q'; }

    std::string asked;
    Promise<bool> game = false;
};

class IdleHintsTest : public testing::Test {
protected:
    IdleHintsTest() {
        scope.Give<tutorial::IHints>(hints).Add<states::IdleHints>();
        idle = &scope.Get<states::IdleHints>();
        idle->Begin(false);
    }

    std::string Wait(int seconds) {
        hints.asked.clear();
        for (; seconds > 0; --seconds) {
            idle->Update(1);
        }
        return hints.asked;
    }

    Hints hints;
    Scope scope{"level"};
    states::IdleHints* idle = nullptr;
};

TEST_F(IdleHintsTest, AnEmptyHintDoesNotDelayTheQuestHint) {
    EXPECT_EQ(Wait(9), "");
    EXPECT_EQ(Wait(1), "g");
    EXPECT_EQ(Wait(10), "g");
    EXPECT_EQ(Wait(10), "q");
    EXPECT_EQ(Wait(20), "GG");
    idle->Begin(false);
    EXPECT_EQ(Wait(30), "ggq");
}

TEST_F(IdleHintsTest, WaitAgainAfterATouchAndAfterAHint) {
    Wait(9);
    idle->Touch();
    EXPECT_EQ(Wait(9), "");
    Deferred<bool> shown;
    hints.game = shown.Get();
    EXPECT_EQ(Wait(60), "g");
    shown.Complete(true);
    hints.game = false;
    EXPECT_EQ(Wait(29), "gg");
}

}  // namespace
