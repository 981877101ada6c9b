#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "engine/device/Background.h"
#include "engine/device/TempFolder.h"
#include "persistence/UserLoginService.h"

#include <gmock/gmock.h>

namespace {

using namespace persistence;

struct Google final : IUserLoginProvider {
    RemoteLoginType Type() const override { return RemoteLoginType::GooglePlay; }
    Promise<> InitializeAsync() override { return {}; }
    Promise<RemoteUserId> DoLoginAsync() override {
        return RemoteUserId{RemoteLoginPlatform::Android, Type(), "12345"};
    }
    Promise<bool> RefreshLoginAsync(RemoteUserId) override { return true; }
    void Logout() override {}
};

struct Storage final : IRemoteStorageService {
    std::optional<DateTime> LastUploadTimeUtc() const override { return {}; }
    Promise<> InitializeAsync() override { return {}; }
    Promise<> SerializeAsync(std::shared_ptr<const IProfileData>) override { return {}; }
    Promise<std::shared_ptr<IProfileData>> DeserializeAsync() override {
        return std::shared_ptr<IProfileData>();
    }
    void SetRemoteLogin(const RemoteUserId& id) override { user = id.ToText(); }
    void ClearRemoteLogin() override { user.clear(); }
    std::string user;
};

class UserLoginServiceTest : public testing::Test, protected TempFolder {
protected:
    // One run of the program.
    struct Run {
        explicit Run(UserLoginServiceTest& test) {
            scope.Give(test.preferences)
                .Give<IUserLoginProvider>(google)
                .Give<IRemoteStorageService>(storage);
            scope.Add<UserLoginService>().Start();
        }
        Google google;
        Storage storage;
        Scope scope{"a run"};
        UserLoginService& Logins() { return scope.Get<UserLoginService>(); }
    };

    LogCapture console;
    Clock clock;
    Background background;
    Preferences preferences{folder, background, clock};
};

TEST_F(UserLoginServiceTest, RemembersThePlayerUntilTheySignOut) {
    const std::string user = "[Android: GooglePlay/12345]";
    EXPECT_TRUE(Run(*this).Logins().DoLoginAsync(RemoteLoginType::GooglePlay).Done());
    {
        Run next(*this);
        EXPECT_TRUE(next.Logins().InitializeAsync().Done());
        EXPECT_EQ(next.storage.user, user);
        next.Logins().LogOut();
        EXPECT_EQ(next.storage.user, "");
    }
    Run last(*this);
    last.Logins().InitializeAsync();
    EXPECT_FALSE(last.Logins().UserId());
}

TEST_F(UserLoginServiceTest, CancelsALoginThatNobodyProvides) {
    Run run(*this);
    EXPECT_TRUE(run.Logins().DoLoginAsync(RemoteLoginType::Apple).Cancelled());
    EXPECT_THAT(console.Take(),
                testing::Contains("Error: [UserLoginService] cannot find provider with id=Apple"));
}

}  // namespace
