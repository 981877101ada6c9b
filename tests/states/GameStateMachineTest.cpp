#include "engine/core/Scope.h"
#include "states/GameStateMachine.h"

#include <gtest/gtest.h>

using namespace states;

namespace {

std::string calls;

class Core final : public IGameState, public shell::IEnterState, public shell::IUiWindowState {
public:
    static constexpr Traits traits = RootState | FullScreenWindow;
    void OnEnter() override { calls += "core "; }
    void OnShowWindow(bool) override {}
    void OnCloseWindow() override {}
};

class Shop final : public IGameState,
                   public shell::IEnterState,
                   public shell::IPayloadedState<std::string>,
                   public shell::IUiWindowState,
                   public IUpdatable {
public:
    static constexpr Traits traits = PersistentState | FullScreenWindow | DiscardPayload;
    void OnEnter() override { calls += "shop "; }
    void OnEnter(std::string tab) override { calls += "shop:" + tab + " "; }
    void OnShowWindow(bool) override { calls += "window "; }
    void OnCloseWindow() override { calls += "closed "; }
    void Update() override { calls += "update "; }
};

class ChestInfo final : public IGameState, public shell::IPayloadedState<int> {
public:
    static constexpr Traits traits = IgnoreInHistory;
    void OnEnter(int) override {}
};

}  // namespace

template<>
Type Describe<Core>() {
    return Class<Core>("Test.Core");
}
template<>
Type Describe<Shop>() {
    return Class<Shop>("Test.Shop");
}
template<>
Type Describe<ChestInfo>() {
    return Class<ChestInfo>("Test.ChestInfo");
}

namespace {

class GameStateMachineTest : public testing::Test {
protected:
    GameStateMachineTest() {
        scope.Start();
        machine.Enter<Core>();
        calls.clear();
    }

    std::string AfterBack() {
        calls.clear();
        machine.GoBack();
        scope.Tick(.1f);
        return calls;
    }

    Scope scope{"level"};
    GameStateMachine& machine = scope.Add<GameStateMachine, Core, Shop, ChestInfo>().Get<GameStateMachine>();
};

TEST_F(GameStateMachineTest, ScreensCloseOneByOne) {
    machine.Enter<Shop>("Hard");
    machine.Enter<ChestInfo>(5);
    EXPECT_EQ(calls, "window shop:Hard ");

    EXPECT_EQ(AfterBack(), "shop update ");
    EXPECT_EQ(AfterBack(), "closed core ");
    EXPECT_EQ(AfterBack(), "");
    EXPECT_TRUE(machine.IsActive<Core>());
}

}  // namespace
