#include "Session.h"
#include "account/ForceLoginScreen.h"
#include "account/IRemoteProfileController.h"
#include "account/LoginConfirmationScreen.h"
#include "account/LoginScreen.h"
#include "account/SelectProfileScreen.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "persistence/UserLoginService.h"
#include "shell/UIWindowContainer.h"

#include <gtest/gtest.h>

namespace {

using persistence::RemoteLoginType;

template<RemoteLoginType type>
struct Account final : persistence::IUserLoginProvider {
    RemoteLoginType Type() const override { return type; }
    Promise<> InitializeAsync() override { return {}; }
    Promise<persistence::RemoteUserId> DoLoginAsync() override {
        return persistence::RemoteUserId{{}, type, "12345"};
    }
    Promise<bool> RefreshLoginAsync(persistence::RemoteUserId) override { return true; }
    void Logout() override {}
};

struct Accounts final : account::IRemoteProfileController {
    explicit Accounts(Scope& scope) : logins(scope) {}
    Promise<> LoginAndSyncProfileAsync(RemoteLoginType login) override { return logins->DoLoginAsync(login); }
    Later<persistence::UserLoginService> logins;
};

TEST(LoginTest, PlayersWithAnAccountAreAskedBeforeItChanges) {
    using enum RemoteLoginType;
    using User = std::optional<RemoteLoginType>;
    const struct {
        User before;
        const char* answer;  // to the question, if one comes
        User after;
    } cases[] = {
        {std::nullopt, nullptr, Facebook},
        {Facebook, "LoginConfirmation/btContinue", std::nullopt},
        {Apple, "LoginConfirmation/btContinue", Facebook},
        {Facebook, "LoginConfirmation/close", Facebook},
    };
    play::Machine machine;
    app::Engine engine(nullptr, machine.temp.folder);
    const Scene& scene = engine.stage.OpenScene("Windows", Stage::Load::Alone);
    shell::UIWindowContainer windows;
    for (const char* view : {"Login", "LoginConfirmation"}) {
        auto& window = engine.views.Instantiate(view, scene.ui).Require<shell::UIWindow>();
        window.Hide(true);
        windows.RegisterWindow(window);
    }
    Scope scope("the windows");
    Account<Facebook> facebook;
    Account<Apple> apple;
    Accounts accounts(scope);
    scope.Give(windows).Give(engine.preferences).Give<account::IRemoteProfileController>(accounts);
    scope.Give<persistence::IUserLoginProvider>(facebook).Give<persistence::IUserLoginProvider>(apple);
    scope.Add<persistence::UserLoginService, account::LoginScreen, account::LoginConfirmationScreen>();
    scope.Start();
    const auto tap = [&](const char* button) {
        for (int frame = 0; frame < 10; ++frame) {
            engine.loop.Step(.1f);
        }
        return engine.loop.Tap(button).hit;
    };
    auto& logins = scope.Get<persistence::UserLoginService>();
    scope.Get<account::LoginScreen>().Show();
    for (const auto& [before, answer, after] : cases) {
        logins.LogOut();
        if (before) {
            logins.DoLoginAsync(*before);
        }
        EXPECT_TRUE(tap("btFacebook/button"));
        if (answer) {
            EXPECT_TRUE(tap(answer)) << answer;
        }
        tap("");
        EXPECT_EQ(logins.UserId() ? User(logins.UserId()->loginType) : std::nullopt, after);
        EXPECT_EQ(engine.loop.Require("btFacebook/on").ActiveInHierarchy(), after == Facebook);
    }
}

TEST(LoginTest, ThePlayerChoosesBetweenTwoFarms) {
    play::Machine machine;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    auto& screen = run.Get<account::SelectProfileScreen>();
    using enum account::ProfileConflictResult;
    for (const auto& [button, other, result] : {std::tuple("btLeftSelect", "btRightSelect", LocalSelected),
                                                {"btRightSelect", "btLeftSelect", RemoteSelected}}) {
        const auto chosen = screen.Choose({4, 340, 86, DateTime::Parse("2026-05-12T18:40:00Z")}, {5, 1, 2});
        run.Play(1);
        EXPECT_EQ(run.engine.loop.Text("leftProfileWidget/txtDateTime"), "2026-05-12, 18:40");
        EXPECT_EQ(run.engine.loop.Text("rightProfileWidget/txtDateTime"), ", ");
        EXPECT_TRUE(run.engine.loop.Tap(button).hit);
        run.Play(.1);
        EXPECT_TRUE(run.engine.loop.Tap(other).hit);
        run.Play(1);
        EXPECT_EQ(chosen.Value(), result);
        EXPECT_FALSE(run.engine.loop.Find(button));
    }
}

TEST(LoginTest, TheForcedLoginCanBeClosedAfterAMoment) {
    play::Machine machine;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    auto& screen = run.Get<account::ForceLoginScreen>();
    screen.Show();
    run.Play(1);
    EXPECT_FALSE(run.engine.loop.Tap("ForceLogin/close").hit);
    run.Play(1);
    EXPECT_TRUE(run.engine.loop.Tap("ForceLogin/close").hit);
    run.Play(1);
    EXPECT_FALSE(screen.IsVisible());
}

}  // namespace
