#include "engine/core/Expect.h"
#include "engine/core/Scope.h"
#include "shell/StateHistoryMachine.h"

#include <gtest/gtest.h>

#include <map>

using namespace shell;

namespace {

std::string windows;                           // +A opened, ^A opened by going back, -A closed
std::map<char, Callback<void()>> whenEntered;  // what a screen does in its enter step

template<char name, IState::Traits its = IState::Traits()>
class Screen final : public IState, public IEnterState, public IUiWindowState {
public:
    static constexpr Traits traits = its;

    void OnEnter() override {
        if (whenEntered[name]) {
            whenEntered[name]();
        }
    }
    void OnShowWindow(bool isGoingBack) override { (windows += isGoingBack ? '^' : '+') += name; }
    void OnCloseWindow() override { (windows += '-') += name; }
};

const Type screens[] = {
    Class<Screen<'R', IState::RootState | IState::FullScreenWindow>>("R"),
    Class<Screen<'A'>>("A"),
    Class<Screen<'B'>>("B"),
    Class<Screen<'C'>>("C"),
    Class<Screen<'I', IState::IgnoreInHistory>>("I"),
    Class<Screen<'X', IState::FullScreenWindow>>("X"),
    Class<Screen<'Y', IState::FullScreenWindow>>("Y"),
};

template<std::size_t N>
TypeList ListOf(const Type (&types)[N]) {
    TypeList list;
    for (const Type& type : types) {
        list.Add(type);
    }
    return list;
}

struct Level {
    Level() {
        scope.Add(list);
        windows.clear();
        whenEntered.clear();
    }

    // Enters the screens with these names. `<` goes back, `0` clears the history.
    void Go(std::string_view steps) {
        for (const char& step : steps) {
            if (step == '<') {
                machine.GoBack();
            } else if (step == '0') {
                machine.ClearHistory();
            } else {
                machine.Enter(*list.Find({&step, 1}));
            }
        }
    }

    TypeList list = ListOf(screens);
    Scope scope{"level"};
    StateHistoryMachine<IState> machine{scope, list};
};

TEST(StateHistory, KeepsTheTopmostFullScreenWindowAndTheCurrentOneOpen) {
    const struct {
        std::string_view before, steps, windows, history;
    } cases[] = {
        {"R", "<", "", "[stack(1)=R; current=R]"},
        {"RAIB", "<", "-B^A", "[stack(2)=R,A; current=A]"},
        {"RABC", "A", "-C+A", "[stack(2)=R,A; current=A]"},
        {"RX", "A", "+A", "[stack(3)=R,X,A; current=A]"},
        {"RXA", "Y", "-A-X+Y", "[stack(4)=R,X,A,Y; current=Y]"},
        {"RXAY", "<", "-Y^X^A", "[stack(3)=R,X,A; current=A]"},
        {"RXA", "R", "-X-A+R", "[stack(1)=R; current=R]"},
        {"IX", "<", "-X+R", "[stack(1)=R; current=R]"},  // nothing below to return to
        {"RXA0", "<", "-A-X+R", "[stack(1)=R; current=R]"},
        {"RXA0B", "<", "-B+R", "[stack(1)=R; current=R]"},
    };
    for (const auto& one : cases) {
        Level level;
        level.Go(one.before);
        windows.clear();
        level.Go(one.steps);
        EXPECT_EQ(windows, one.windows) << one.before;
        EXPECT_EQ(level.machine.ToString(), one.history);
    }
}

TEST(StateHistory, AStateThatIsLeftInItsEnterStepNeverOpensItsWindow) {
    Level level;
    whenEntered['B'] = [&] { level.machine.GoBack(); };
    whenEntered['C'] = [&] { level.Go("I"); };
    level.Go("RAB");
    EXPECT_EQ(windows, "+R+A-A^A");
    level.Go("C");
    EXPECT_EQ(windows, "+R+A-A^A-A+I");
    EXPECT_EQ(level.machine.ToString(), "[stack(4)=R,A,C,I; current=I]");
}

TEST(StateHistory, AListenerToAChangeMayEnterYetAnotherState) {
    Level level;
    level.Go("RA");
    Lifetime once;
    level.machine.beforeStateChanged.Subscribe(once, [&](IState*, IState*) {
        once.End();
        level.Go("C");
    });
    level.Go("B");
    EXPECT_EQ(windows, "+R+A-A+C");
    level.Go("<");
    EXPECT_EQ(windows, "+R+A-A+C-C^B");
}

TEST(StateHistory, AStepBackWithinAStepBackWaitsForItsEnd) {
    Level level;
    level.Go("RABC");
    whenEntered['B'] = [&] {
        level.machine.GoBack();
        EXPECT_EQ(level.machine.PendingGoBackCount(), 1);
    };
    level.machine.GoBack();
    EXPECT_EQ(windows, "+R+A-A+B-B+C-C^B-B^A");

    whenEntered['A'] = [&] {
        level.machine.GoBack();
        throw std::runtime_error("the window is broken");
    };
    level.Go("C");
    EXPECT_THROW(level.machine.GoBack(), std::runtime_error);
    EXPECT_EQ(level.machine.PendingGoBackCount(), 0);
    level.machine.GoBack();
    EXPECT_EQ(level.machine.ToString(), "[stack(1)=R; current=R]");
}

// Notes the visit's number each time the doorbell rings, and closes after a delivery.
class DoorState final : public IState, public IEnterState {
public:
    explicit DoorState(StateHistoryMachine<IState>*& machine) : _machine(machine) {}
    void OnEnter() override {
        bell.Subscribe(Visit(), [this, visit = ++visits] { heard += std::to_string(visit); });
        Deliver();
    }
    void OnExit() override {
        bell.Raise();
        _machine->GoBackFrom(*this);  // it is being left already
    }

    Signal<> bell;
    Deferred<> parcel;
    int visits = 0;
    std::string heard;

private:
    Promise<> Deliver() {
        co_await parcel.Get();
        _machine->GoBackFrom(*this);
        _machine->GoBackFrom(*this);
    }

    StateHistoryMachine<IState>*& _machine;
};

TEST(StateHistory, LeavingAStateEndsWhatItBegan) {
    StateHistoryMachine<IState>* machine = nullptr;
    const auto door = std::make_shared<DoorState>(machine);
    Type type = Class<DoorState>("D").Is<IState>();
    static DoorState* made;
    made = door.get();
    type.make = [](Scope*) -> std::shared_ptr<void> { return {std::shared_ptr<void>(), made}; };
    Level level;
    level.scope.Add(TypeList().Add(type));
    machine = &level.machine;
    EXPECT_TRUE(door->Visit().Ended());

    level.Go("RA");
    machine->Enter(type);
    door->bell.Raise();
    level.Go("B");  // lies over the door
    door->bell.Raise();
    EXPECT_EQ(door->heard, "1");
    level.Go("<");
    door->bell.Raise();
    EXPECT_EQ(door->heard, "12");

    door->parcel.Complete();  // the first visit doesn't wait for it any more
    EXPECT_EQ(machine->ToString(), "[stack(2)=R,A; current=A]");
    machine->Enter(type);
    level.scope.End();
    EXPECT_TRUE(door->Visit().Ended());
}

template<std::size_t... places>
TypeList Many(std::index_sequence<places...>) {
    static const Type types[] = {Class<Screen<char(places + 1)>>("Many")...};
    return ListOf(types);
}

TEST(StateHistory, HoldsThirtyTwoStates) {
    Level level;
    const TypeList many = Many(std::make_index_sequence<32>());
    level.scope.Add(many);
    level.Go("R");
    for (const Type* type : many.All().first(31)) {
        level.machine.Enter(*type);
    }
    EXPECT_THROW(level.machine.Enter(*many.All().back()), Fault);
    EXPECT_EQ(level.machine.CurrentStateType(), many.All()[30]);
    level.machine.GoBack();
    EXPECT_EQ(level.machine.CurrentStateType(), many.All()[29]);
}

TEST(StateHistory, NeedsOneRootThatCanBeFound) {
    const Type first = screens[0], second = Class<Screen<'S', IState::RootState>>("S");
    const Type lost = Class<Screen<'L', IState::RootState | IState::IgnoreInHistory>>("L");
    Scope scope("level");
    for (const TypeList& list :
         {TypeList(), TypeList().Add(screens[1]), TypeList().Add(first).Add(second), TypeList().Add(lost)}) {
        EXPECT_THROW(StateHistoryMachine<IState>(scope, list), Fault);
    }
}

}  // namespace
