#include "engine/core/Scope.h"
#include "shell/StateHistoryMachine.h"

#include <gtest/gtest.h>

// A small game as its authors would write it: the farm, the shop over it, and gifts that somebody waits for.

namespace toy {

using shell::IEnterState;
using shell::IPayloadedState;
using shell::IUiWindowState;

class IGameState : public shell::IState {};

class GameStateMachine final : public shell::StateHistoryMachine<IGameState> {
public:
    explicit GameStateMachine(Scope& scope);
};

class FarmState final : public IGameState, public IEnterState {
public:
    static constexpr Traits traits = RootState | FullScreenWindow;
    void OnEnter() override {}
};

class ShopState final : public IGameState,
                        public IEnterState,
                        public IPayloadedState<std::string>,
                        public IUiWindowState {
public:
    static constexpr Traits traits = FullScreenWindow | DiscardPayload;

    void OnEnter() override {}  // on the tab that was open
    void OnEnter(std::string category) override { tab = category; }
    void OnShowWindow(bool) override { visible = true; }
    void OnCloseWindow() override { visible = false; }

    std::string tab = "Packs";
    bool visible = false;
};

struct Gift {
    std::string from;
    int coins = 0;
};

class GiftState final : public IGameState, public IPayloadedState<Gift> {
public:
    explicit GiftState(GameStateMachine& machine) : _machine(machine) {}

    void OnEnter(Gift gift) override { text = gift.from + " gives " + std::to_string(gift.coins); }
    void OnExit() override { text.clear(); }
    void ClickTake() { _machine.GoBackFrom(*this); }

    std::string text;

private:
    GameStateMachine& _machine;
};

class Postman {
public:
    Postman(Lifetime& scopeLife, GameStateMachine& machine) : life(scopeLife), _machine(machine) {}

    Promise<> Deliver(std::string from, std::vector<int> gifts) {
        for (const int gift : gifts) {
            _machine.Enter<GiftState>({from, gift});
            co_await _machine.Closed<GiftState>();
            coins += gift;
        }
    }

    int coins = 0;
    Lifetime& life;

private:
    GameStateMachine& _machine;
};

TypeList GameStates() { return TypeList().Add<FarmState, ShopState, GiftState>(); }

GameStateMachine::GameStateMachine(Scope& scope) : StateHistoryMachine(scope, GameStates()) {}

}  // namespace toy

using namespace toy;

template<>
Type Describe<GameStateMachine>() {
    return Class<GameStateMachine>("Toy.GameStateMachine").Needs<Scope>();
}
template<>
Type Describe<FarmState>() {
    return Class<FarmState>("Toy.FarmState");
}
template<>
Type Describe<ShopState>() {
    return Class<ShopState>("Toy.ShopState");
}
template<>
Type Describe<GiftState>() {
    return Class<GiftState>("Toy.GiftState").Needs<GameStateMachine>();
}
template<>
Type Describe<Postman>() {
    return Class<Postman>("Toy.Postman").Needs<Lifetime, GameStateMachine>();
}

namespace {

TEST(Screens, ClosedLetsACallerOpenOneStateAfterTheOther) {
    Scope scope("game scene");
    scope.Add(GameStates()).Add<GameStateMachine, Postman>();
    GameStateMachine& machine = scope.Get<GameStateMachine>();
    ShopState& shop = scope.Get<ShopState>();
    GiftState& window = scope.Get<GiftState>();
    Postman& postman = scope.Get<Postman>();

    machine.Enter<FarmState>();
    machine.Enter<ShopState>("Pies");
    EXPECT_EQ(shop.tab, "Pies");
    shop.tab = "Coins";  // the player looks around

    const Promise<> delivered = postman.Deliver("Ann", {5, 7});
    EXPECT_EQ(window.text, "Ann gives 5");
    EXPECT_TRUE(shop.visible);
    window.ClickTake();
    EXPECT_EQ(window.text, "Ann gives 7");
    EXPECT_EQ(postman.coins, 5);
    window.ClickTake();
    EXPECT_TRUE(delivered.Done());
    EXPECT_EQ(postman.coins, 12);
    EXPECT_TRUE(machine.IsActive<ShopState>());
    EXPECT_EQ(shop.tab, "Coins");
}

}  // namespace
