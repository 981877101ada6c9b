#include "PlatformTest.h"
#include "sdk/ForceAppUpdater.h"
#include "sdk/Segmentation.h"

#include <gmock/gmock.h>

namespace {

using sdk::ConfigLoadType;
using testing::ElementsAre;

class ConfigurationTest : public PlatformTest {
protected:
    void Configure(const std::string& config) {
        Folder(folder.Path() + "-server").Write("config.json", config);
    }

    struct Configuration {
        std::string text;
        sdk::ConfigLoadType type;
        std::vector<std::string> cacheTags;  // of each attempt
    };
    Configuration LoadConfiguration() {
        const std::size_t before = server.Journal().size();
        PlatformRun run(folder, server.Address());
        run.Start();
        run.root->RequestConfig();
        Until([&] { return run.root->ConfigLoaded(); });
        Configuration loaded{run.root->Config(), run.root->Knowledge().configLoadType, {}};
        const std::vector<server::Received> journal = server.Journal();
        for (std::size_t i = before; i < journal.size(); ++i) {
            if (journal[i].path == "/config/node/1/config") {
                const auto tag = journal[i].headers.find("CacheTag");
                loaded.cacheTags.push_back(tag == journal[i].headers.end() ? "" : tag->second);
            }
        }
        return loaded;
    }
};

TEST_F(ConfigurationTest, KeepsTheConfigurationForDaysWithoutOne) {
    const std::string config = R"({"calver": "c1__b2", "bundle_version": "1.0", "blocks": []})";
    const Configuration none = LoadConfiguration();
    EXPECT_EQ(none.text, "{}");
    EXPECT_EQ(none.type, ConfigLoadType::Default);
    EXPECT_THAT(none.cacheTags, ElementsAre("", "", ""));

    Configure(config);
    const Configuration first = LoadConfiguration();
    EXPECT_EQ(first.text, config);
    EXPECT_EQ(first.type, ConfigLoadType::Downloaded);
    EXPECT_THAT(first.cacheTags, ElementsAre(""));

    const Configuration second = LoadConfiguration();
    EXPECT_EQ(second.text, config);
    EXPECT_EQ(second.type, ConfigLoadType::Reuse);
    EXPECT_THAT(second.cacheTags, ElementsAre("96ce9011e42d24f757bbcaae659fd86d"));

    server.Script("/config/node/1/config", 3, {.status = 500});
    const Configuration third = LoadConfiguration();
    EXPECT_EQ(third.text, config);
    EXPECT_EQ(third.type, ConfigLoadType::Saved);
}

TEST_F(ConfigurationTest, NobodyWaitsForASilentServer) {
    Configure("today's");
    for (const std::string path : {"/platform/", "/config/node/1/config"}) {
        folder.Write("config_save.txt", "yesterday's");
        server.Script(path, 1, {.delay = 1});
        PlatformRun run(folder, server.Address());
        run.Start();
        const Promise<> counts = run.root->RequestConfig();
        Until([&] {
            const std::vector<server::Received> journal = server.Journal();
            return !journal.empty() && journal.back().path == path;
        });
        run.Play(1.75);
        EXPECT_TRUE(counts.Pending());
        run.Play(.5);
        EXPECT_TRUE(counts.Done());
        EXPECT_EQ(run.root->Config(), "yesterday's");
        EXPECT_EQ(run.root->Knowledge().configLoadType, ConfigLoadType::Saved);
        Until([&] { return folder.Read("config_save.txt") == "today's"; });
        EXPECT_EQ(run.root->Config(), "yesterday's");
    }
}

TEST_F(ConfigurationTest, AVersionIsWrongOnlyIfTheServerExpectsAnother) {
    using Result = sdk::ResultVersionValidation;
    PlatformRun run(folder, server.Address());
    const sdk::AppKnowledge knowledge(run.Host());
    Lifetime life;
    const auto ask = [&] {
        const Promise<Result> result = sdk::ValidateVersion(life, knowledge);
        Until([&] { return !result.Pending(); });
        return result.Value();
    };
    EXPECT_EQ(ask(), Result::CorrectVersion);
    const std::pair<server::Trouble, Result> cases[] = {
        {{.body = R"({"bundle_version":"1.0.4","platform":"android"})"}, Result::IncorrectVersion},
        {{.body = "undefined bundle id"}, Result::InternalError},
        {{.body = "{}"}, Result::InternalError},
        {{.status = 500}, Result::InternalError},
    };
    for (const auto& [trouble, result] : cases) {
        server.Script("/config/updater", 1, trouble);
        EXPECT_EQ(ask(), result);
    }
    server.Script("/config/", 1, {.answer = server::Trouble::Answer::None});
    const Promise<Result> late = sdk::ValidateVersion(life, knowledge);
    run.Play(10);
    EXPECT_EQ(late.Value(), Result::InternalError);
}

TEST_F(ConfigurationTest, ADeviceKeepsItsOwnAdvertisement) {
    const auto unitOf = [&](const std::string& address) {
        PlatformRun run(folder, address);
        run.config.endpoints.mediationUris = {address + "mediation/"};
        const sdk::AppKnowledge knowledge(run.Host());
        sdk::Segmentation segmentation(knowledge, "the game's", "farm");
        const Promise<> done = segmentation.Init("");
        Until([&] { return done.Done(); });
        return segmentation.GetUnitId();
    };
    const std::string nowhere = "http://127.0.0.1:1/";
    EXPECT_EQ(unitOf(nowhere), "the game's");
    const std::string unit = unitOf(server.Address());
    EXPECT_EQ(unit.size(), 16);
    EXPECT_EQ(unitOf(nowhere), unit);
    server.Script("/mediation/v3/node/", 1,
                  {.body = R"({"ad_unit":"too short","exists":true,"request_id":""})"});
    EXPECT_EQ(unitOf(server.Address()), "the game's");
}

}  // namespace
