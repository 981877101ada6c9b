#include "OnlineGame.h"
#include "engine/core/Text.h"
#include "engine/device/Hash.h"
#include "persistence/GzipUtils.h"
#include "persistence/IAuthController.h"
#include "persistence/IGameController.h"
#include "persistence/ProfileEntries.h"
#include "persistence/ProfileSaver.h"

#include <gmock/gmock.h>

namespace {

using namespace persistence;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

const std::string signIn = "/authentication/signin";
const std::string save = "/gamestate/save";
const std::string load = "/gamestate/load";

class GameServerTest : public testing::Test, protected TempFolder {
protected:
    // The paths that were asked for since the last call.
    std::vector<std::string> Calls() {
        std::vector<std::string> paths;
        const std::vector<server::Received> journal = server->Journal();
        for (std::size_t i = _seen; i < journal.size(); ++i) {
            paths.push_back(journal[i].path);
        }
        _seen = journal.size();
        return paths;
    }

    void Restart() {
        const int port = server->Port();
        server.reset();
        _seen = 0;
        server.emplace(Folder(folder.Path() + "-server"), port);
    }

    // Waits for the next log line that begins with this.
    void Await(std::string_view line) {
        Until([&] {
            return std::ranges::any_of(console.Take(),
                                       [&](const auto& one) { return one.starts_with(line); });
        });
    }

    // Uploads a profile, as an earlier run would.
    void Upload(int index, const std::string& city) {
        OnlineGame game(Folder(folder.Path() + "-earlier"), server->Address());
        game.Load();
        game.Profile()->index = index;
        AddEntry(game.Profile()->locations, city);
        game.End(game.Get<ProfileSaver>().SaveProfileAsync());
        Calls();
    }

    LogCapture console;
    std::optional<server::GameServer> server{Folder(folder.Path() + "-server")};

private:
    std::size_t _seen = 0;
};

const std::string uploaded = "Log: >>> [ProfileController] sending profile to the server COMPLETED";

TEST_F(GameServerTest, SignsInWithTheVersionAndAHashOfTheDevice) {
    OnlineGame game(folder, server->Address() + "a/b");
    auto& player = game.Get<IAuthController>();
    EXPECT_EQ(game.End(player.DoLoginAsync()), NetworkResult::UnknownError);
    const server::Received asked = server->Journal().at(0);
    EXPECT_EQ(asked.path, "/a/authentication/signin");
    EXPECT_EQ(asked.body, R"({"Version":"1.0.3","AuthIds":{"DeviceId":"900150983CD24FB0D6963F7D28E17F72"}})");
    EXPECT_EQ(player.UserId(), 0);

    game.config.uris.authServerUriProd = server->Address();
    EXPECT_EQ(game.End(player.DoLoginAsync()), NetworkResult::Ok);
    EXPECT_EQ(player.UserId(), 1);
    const std::string session = player.SessionId();
    for (const char* answer : {"<html>", "{}", R"({"SessionId":"7","UserId":3})",
                               R"({"SessionId":"7","UserId":3,"ServerUri":"http://example.org/"})"}) {
        server->Script(signIn, 1, {.body = answer});
        EXPECT_EQ(game.End(player.DoLoginAsync()), NetworkResult::UnknownError) << answer;
        EXPECT_EQ(player.SessionId(), session);
    }
}

TEST_F(GameServerTest, ANewPlayerWaitsForTheServerAndIsKnownThereAtOnce) {
    server->Script(signIn, 3, {.status = 500});
    OnlineGame game(folder, server->Address());
    game.Load();
    EXPECT_THAT(Calls(), ElementsAre(signIn, signIn, signIn, signIn, load, save));
    EXPECT_THAT(game.window.waits, ElementsAre(1, 1, 1));
    EXPECT_TRUE(game.Get<ProfileController>().IsNewUser());
}

TEST_F(GameServerTest, TakeTurnAllowsOneUploadAMinute) {
    OnlineGame game(folder, server->Address());
    auto& saver = game.Get<ProfileSaver>();
    game.clock.Pass(1);
    EXPECT_FALSE(saver.TakeTurn());
    saver.MarkNeedSave();
    EXPECT_TRUE(saver.TakeTurn());
    game.clock.Pass(59);
    EXPECT_FALSE(saver.TakeTurn());
    game.clock.Pass(2);
    EXPECT_TRUE(saver.TakeTurn());
}

TEST_F(GameServerTest, ThePlayersCityIsBackAfterAReinstall) {
    Upload(40, "2");
    server->Script(load, 1, {.answer = server::Trouble::Answer::None});
    OnlineGame game(folder, server->Address());
    game.Load();
    EXPECT_THAT(Calls(), ElementsAre(signIn, load, load));
    EXPECT_THAT(game.window.waits, ElementsAre(1));
    EXPECT_FALSE(game.Get<ProfileController>().IsNewUser());
    EXPECT_EQ(game.Profile()->index, 40);
    EXPECT_THAT(game.Get<SerializationService>().ActiveLocationIds(), ElementsAre("2"));
}

TEST_F(GameServerTest, OnlyAnEmptyAnswerMeansThatThereIsNoCopy) {
    Upload(40, "2");
    const server::Trouble troubles[] = {
        {.status = 500},
        {.status = 204},
        {.status = 302},
        {.body = "<html>"},
        {.body = Compress("<html>")},
        {.body = Compress(std::string((16 << 20) + 1, ' '))},
        {.answer = server::Trouble::Answer::Cut},
    };
    for (const server::Trouble& trouble : troubles) {
        server->Script(load, 1, trouble);
        OnlineGame game(Folder(folder.Path() + "-next"), server->Address());
        game.Load();
        EXPECT_THAT(Calls(), ElementsAre(signIn, load, load));
        EXPECT_EQ(game.Profile()->index, 40);
    }
    server->Script(load, 1, {.status = 401});
    OnlineGame game(folder, server->Address());
    game.Load();
    EXPECT_THAT(Calls(), ElementsAre(signIn, load, signIn, load));
}

TEST_F(GameServerTest, APlayerWithASaveGoesOnWithoutTheServersCopyAndLeavesItAlone) {
    OnlineGame(folder, "").Load();
    {
        OnlineGame game(folder, "");
        game.Load();
        game.Save();
    }
    server->Script(load, 3, {.status = 500});
    OnlineGame game(folder, server->Address());
    game.Load();
    EXPECT_EQ(game.Profile()->index, 1);
    EXPECT_THAT(game.window.waits, ElementsAre(1, 1));
    game.Save();
    game.Play(100);
    game.Play(100);
    EXPECT_THAT(Calls(), ElementsAre(signIn, load, load, load));
}

TEST_F(GameServerTest, ACopyThatNobodyCanReadIsSetAsideAndReplaced) {
    for (const char* player : {"new", "known"}) {
        server->Script(load, 3, {.body = "no gzip"});
        OnlineGame game(folder, server->Address());
        game.Load();
        EXPECT_THAT(Calls(), ElementsAre(signIn, load, load, load)) << player;
        game.Save();
        game.Play(100);
        Await(uploaded);
        EXPECT_THAT(Calls(), ElementsAre(save)) << player;
    }
    EXPECT_THAT(folder.List("Data"), testing::IsSupersetOf({"Profile.save.server", "Profile.save.server-2"}));
}

TEST_F(GameServerTest, UploadsWhatWasSavedOnceAMinute) {
    OnlineGame game(folder, server->Address());
    game.Load();
    Calls();
    game.Play(1);
    console.Take();
    server->Script(save, 1, {.delay = .1});
    game.Save();
    game.Save();
    game.Play(1);
    game.Save();  // while the first is under way
    Await(uploaded);
    game.Save();
    game.Save();
    game.Play(59);
    EXPECT_THAT(Calls(), ElementsAre(save));
    game.Play(2);
    Await(uploaded);
    EXPECT_THAT(server->Journal().back().body, testing::HasSubstr(R"("Index":5)"));
    for (int i = 0; i < 10; ++i) {
        game.Play(100);
    }
    EXPECT_THAT(Calls(), ElementsAre(save));
    EXPECT_THAT(game.window.waits, IsEmpty());
}

TEST_F(GameServerTest, RenewsASessionThatTheServerHasForgotten) {
    OnlineGame game(folder, server->Address());
    game.Load();
    Restart();
    game.Save();
    game.Play(1);
    console.Take();
    Await(uploaded);
    EXPECT_THAT(Calls(), ElementsAre(save, signIn, save));
    EXPECT_THAT(game.window.waits, IsEmpty());
}

TEST_F(GameServerTest, GivesUpForAMinuteWhenEverySessionIsRefused) {
    OnlineGame game(folder, server->Address());
    game.Load();
    Calls();
    server->Script(save, 4, {.status = 401});
    game.Save();
    game.Play(1);
    Await("Error: Error! Saving the profile with second attempt failed");
    EXPECT_THAT(Calls(), ElementsAre(save, signIn, save, signIn, save, signIn, save));
    game.Play(59);
    game.Play(2);
    Await(uploaded);
    EXPECT_THAT(Calls(), ElementsAre(save));
    EXPECT_THAT(game.window.waits, IsEmpty());
}

TEST_F(GameServerTest, ADeletedPlayerStaysDeleted) {
    Upload(40, "2");
    {
        OnlineGame game(folder, server->Address());
        game.Load();
        server->Script(save, 1, {.status = 500});
        game.End(game.Get<ProfileController>().DeleteAsync());
        EXPECT_THAT(game.window.waits, ElementsAre(2));
        game.Save();  // of the city that is still on the screen
    }
    OnlineGame game(Folder(folder.Path() + "-next"), server->Address());
    game.Load();
    EXPECT_TRUE(game.Get<ProfileController>().IsNewUser());
    EXPECT_THAT(game.Get<SerializationService>().ActiveLocationIds(), IsEmpty());
}

TEST_F(GameServerTest, RefusesBrowsersAndLimitsItsJournal) {
    OnlineGame game(folder, server->Address());
    WebRequest request{.address = server->Address(),
                       .headers = {{"Content-Type", "text/plain"}},
                       .body = Compress(std::string(9 << 20, ' '))};
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(game.End(game.web.Send(request)).status, 404);
    }
    EXPECT_EQ(server->Journal().size(), 1);
    for (const auto& [name, value] :
         {std::pair("Origin", "http://farm.example"), {"Transfer-Encoding", "chunked"}}) {
        request.headers.back() = {name, value};
        EXPECT_EQ(game.End(game.web.Send(request)).status, 403) << name;
    }
}

TEST_F(GameServerTest, AnswersWhileOthersAreKeptWaiting) {
    OnlineGame game(folder, server->Address());
    server->Script("/time", 30, {.answer = server::Trouble::Answer::None});
    std::vector<Promise<WebAnswer>> waiting;
    for (int i = 0; i < 30; ++i) {
        waiting.push_back(game.web.Send({.address = server->Address() + "time"}));
    }
    Until([&] { return server->Journal().size() == 30; });
    EXPECT_TRUE(game.End(game.web.Send({.address = server->Address() + "time"})).Good());
}

TEST_F(GameServerTest, ANewPlayerNeverGetsAnOldPlayersNumber) {
    Folder(folder.Path() + "-server").Write("7.profile.gz", "");
    OnlineGame game(folder, server->Address());
    game.End(game.Get<IAuthController>().DoLoginAsync());
    EXPECT_EQ(game.Get<IAuthController>().UserId(), 8);
}

TEST_F(GameServerTest, HidesTheHashThatPlayersSignInWith) {
    OnlineGame game(folder, server->Address());
    const WebAnswer answer = game.End(game.web.Send({.address = server->Address() + "platform/start",
                                                     .headers = {{"token", Sha256("")}},
                                                     .body = R"({"unity_id":"abc"})"}));
    EXPECT_THAT(answer.body, testing::HasSubstr("player_id"));
    EXPECT_THAT(answer.body, testing::Not(testing::HasSubstr(Md5("abc"))));
}

TEST_F(GameServerTest, TellsTheTime) {
    OnlineGame game(folder, server->Address());
    const auto ask = [&] {
        const WebAnswer answer = game.End(game.web.Send({.address = server->Address() + "time"}));
        return ToNumber<std::int64_t>(answer.body).value_or(0);
    };
    const std::int64_t now = ask();
    server->SetClock(Duration::Seconds(1000));
    EXPECT_NEAR(ask() - now, 1000, 10);
}

TEST_F(GameServerTest, ABuildForAPartnerKeepsTheGameOnTheDevice) {
    OnlineGame game(folder, server->Address());
    game.config.buildType = shell::BuildType::China;
    game.Load();
    EXPECT_TRUE(game.Get<ProfileController>().IsNewUser());
    game.Save();
    game.Play(100);
    EXPECT_THAT(Calls(), IsEmpty());
}

TEST(GzipUtilsTest, UnpacksWhatWasPacked) {
    const std::string text(100000, 'x');
    EXPECT_EQ(Decompress(Compress(text), text.size()), text);
    EXPECT_EQ(Decompress(Compress(""), 0), "");
    EXPECT_EQ(Decompress("", 0), "");
    EXPECT_ANY_THROW(Decompress(Compress(text), text.size() - 1));
    EXPECT_ANY_THROW(Decompress(Compress(text).substr(0, 50), text.size()));
}

}  // namespace
