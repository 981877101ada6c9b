#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "engine/stage/Stage.h"
#include "engine/stage/WindowView.h"
#include "shell/StateHistoryMachine.h"
#include "shell/ViewContainer.h"

#include <gmock/gmock.h>

using namespace shell;

namespace {

template<char name>
class Window final : public UIWindow {
public:
    bool IsModalWindow() const override { return true; }
    std::string calls;

private:
    void OnShow() override { calls += '+'; }
    void OnHide() override { calls += '-'; }
};

template<char name, IState::Traits its = IState::Traits()>
class WindowScreen final : public IState, public IEnterState, public IUiWindowState {
public:
    static constexpr Traits traits = its;
    explicit WindowScreen(ViewContainer<Window<name>> window) : _window(window) {}

    void OnEnter() override {}
    void OnShowWindow(bool isGoingBack) override { _window->Show(isGoingBack); }
    void OnCloseWindow() override { _window->Hide(); }

private:
    ViewContainer<Window<name>> _window;
};

const Type windowScreens[] = {
    Class<WindowScreen<'R', IState::RootState | IState::FullScreenWindow>>("R")
        .Needs<ViewContainer<Window<'R'>>>(),
    Class<WindowScreen<'P'>>("P").Needs<ViewContainer<Window<'P'>>>(),
    Class<WindowScreen<'X', IState::FullScreenWindow>>("X").Needs<ViewContainer<Window<'X'>>>(),
    Class<WindowScreen<'Y', IState::FullScreenWindow>>("Y").Needs<ViewContainer<Window<'Y'>>>(),
};

class WindowsTest : public testing::Test {
protected:
    template<char name>
    Window<name>& Add(std::string_view key = "") {
        Object& object = scene.ui.AddChild({&letter<name>, 1});
        object.tag = "WindowRoot";
        object.SetActive(false);
        Window<name>& window = object.Add<Window<name>>();
        windows.RegisterWindow(window, key);
        return window;
    }

    // What the player sees, the front-most last.
    std::string Seen() {
        stage.Update(1);
        std::string seen;
        for (const std::unique_ptr<Object>& window : scene.ui.Children()) {
            seen += window->Find<UIWindow>()->IsVisible() ? window->name : "";
        }
        return seen;
    }

    template<char name>
    static constexpr char letter = name;

    Stage stage;
    Scene& scene = stage.OpenScene("Game", Stage::Load::Alone);
    UIWindowContainer windows;
};

TEST_F(WindowsTest, StatesShowTheirWindowsByTheRulesOfTheHistory) {
    Add<'Y'>();
    Add<'P'>();
    Add<'X'>();
    Add<'R'>();
    TypeList list;
    for (const Type& screen : windowScreens) {
        list.Add(screen);
    }
    Scope scope("level");
    scope.Give(windows).Add(list);
    StateHistoryMachine<IState> machine(scope, list);

    const std::pair<const char*, const char*> steps[] = {
        {"R", "R"}, {"X", "X"}, {"P", "XP"}, {"Y", "Y"}, {"", "XP"}, {"", "X"}, {"R", "R"},
    };
    for (const auto& [enter, seen] : steps) {
        if (*enter) {
            machine.Enter(*list.Find(enter));
        } else {
            machine.GoBack();
        }
        EXPECT_EQ(Seen(), seen) << machine.ToString();
    }
}

TEST_F(WindowsTest, ThePromisesOfShowAndHideAlwaysEnd) {
    Window<'A'>& a = Add<'A'>();
    int hidden = 0;
    a.hidden.Subscribe(a.life, [&] { ++hidden; });

    const Promise<> turnedRound = a.Show();
    a.Show();
    EXPECT_TRUE(turnedRound.Pending());
    const Promise<> gone = a.Hide();
    EXPECT_TRUE(turnedRound.Done());
    EXPECT_EQ(hidden, 0);
    stage.Update(1);
    EXPECT_TRUE(gone.Done());
    a.Hide();
    EXPECT_EQ(hidden, 2);
    EXPECT_EQ(a.calls, "+-");

    const Promise<> destroyed = a.Show();
    Destroy(a.Owner());
    EXPECT_TRUE(destroyed.Done());
    EXPECT_TRUE(a.Show().Done());
    EXPECT_FALSE(a.IsVisible());
}

TEST_F(WindowsTest, OnlyANewWindowMovesToTheFront) {
    Window<'A'>& a = Add<'A'>();
    Window<'B'>& b = Add<'B'>();
    b.Show(UIShowFlags::Instant);
    a.Show(true);
    EXPECT_EQ(Seen(), "AB");
    a.Show(false);  // visible already
    EXPECT_EQ(Seen(), "AB");
    a.Hide(true);
    a.Show(UIShowFlags::New | UIShowFlags::Instant);
    EXPECT_EQ(Seen(), "BA");
}

TEST_F(WindowsTest, ViewsOfOneNameComeAndGoTogether) {
    Window<'A'>& a = Add<'A'>();
    Window<'B'>& b = Add<'B'>();
    for (UIWindow* window : windows.AllWindows()) {
        window->View().category = "Hud";
        window->View().viewName = "Counters";
    }
    a.Show();
    EXPECT_EQ(Seen(), "AB");
    b.Hide();
    EXPECT_EQ(Seen(), "");
}

TEST_F(WindowsTest, AreFoundByTheirExactClassAndKey) {
    const ViewContainer<Window<'A'>> handle(windows);
    Window<'A'>& left = Add<'A'>("Left");
    Window<'A'>& right = Add<'A'>("Right");
    Add<'A'>("Right");
    EXPECT_EQ(handle.GetByName("Left"), &left);
    EXPECT_EQ(windows.GetWindows<Window<'A'>>("Right").size(), 2u);

    LogCapture log;
    EXPECT_FALSE(handle.Get());
    EXPECT_FALSE(windows.GetWindow<UIWindow>("Left"));
    EXPECT_THAT(log.Take(),
                testing::ElementsAre(testing::EndsWith("; key: ''"), testing::EndsWith("type: UIWindow")));

    Destroy(right.Owner());
    windows.ClearUnusedWindows();
    EXPECT_EQ(windows.AllWindows(), std::vector<UIWindow*>{&left});
}

}  // namespace
