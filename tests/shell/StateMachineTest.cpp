#include "engine/core/Clock.h"
#include "engine/core/Scope.h"
#include "shell/DelayedButtonHandler.h"
#include "shell/StateMachine.h"

#include <gtest/gtest.h>

using namespace shell;

namespace toy {

std::string heard;

class WelcomeState final : public IState, public IEnterState, public IUiWindowState {
public:
    void OnEnter() override { heard += "welcome; "; }
    void OnExit() override { heard += "leave; "; }
    void OnShowWindow(bool) override { heard += "open; "; }
    void OnCloseWindow() override { heard += "close; "; }
};
class RestState final : public IState, public IEnterState {
public:
    void OnEnter() override { heard += "rest; "; }
};

}  // namespace toy

using namespace toy;

template<>
Type Describe<WelcomeState>() {
    return Class<WelcomeState>("Toy.WelcomeState");
}
template<>
Type Describe<RestState>() {
    return Class<RestState>("Toy.RestState");
}

namespace {

TEST(StateMachine, LeavesOneStateBeforeItEntersTheNext) {
    heard.clear();
    Scope scope("overlay");
    scope.Add<WelcomeState, RestState>();
    BaseStateMachine<IState> machine(scope);
    machine.beforeStateChanged.Subscribe(scope.life,
                                         [](IState* from, IState*) { heard += from ? "[" : "first ["; });
    machine.afterStateChanged.Subscribe(scope.life, [](IState*, IState*) { heard += "] "; });
    machine.Enter<WelcomeState>();
    machine.Enter<WelcomeState>();
    machine.Enter<RestState>();
    EXPECT_EQ(heard, "first [welcome; open; ] [leave; close; rest; ] ");
}

TEST(DelayedButtonHandler, EnablesTheButtonOnceAfterTheLastStart) {
    std::string button;
    Clock clock;
    DelayedButtonHandler handler(clock, [&](bool enabled) { button += enabled ? '+' : '-'; });
    handler.Start(false);
    clock.Step(1);
    handler.Start(false);
    clock.Step(1);
    EXPECT_EQ(button, "--");
    clock.Step(.5);
    EXPECT_EQ(button, "--+");
    handler.Start(true);
    clock.Step(.01);
    EXPECT_EQ(button, "--+-+");
    handler.Start(false);
    handler.Stop();
    clock.Step(2);
    EXPECT_EQ(button, "--+-+-");
}

}  // namespace
