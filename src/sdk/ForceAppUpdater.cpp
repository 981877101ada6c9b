#include "sdk/ForceAppUpdater.h"

#include "engine/core/Clock.h"
#include "engine/core/Json.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "sdk/AppKnowledge.h"
#include "sdk/Logger.h"
#include "sdk/WebHelper.h"
#include "shell/GameGlobalConfig.h"

#include <optional>

namespace sdk {

namespace {

constexpr double longestCheck = 10;  // seconds that the start of the game waits for the answer

struct UpdaterResponse {
    void Visit(Fields& f) { f("bundle_version", bundleVersion); }

    std::optional<std::string> bundleVersion;
};

ResultVersionValidation Compare(const std::string& answer, const std::string& version) {
    UpdaterResponse expected;
    JsonMistakes mistakes;
    if (!ReadJson("", answer, {}, expected, mistakes) || !expected.bundleVersion) {
        return ResultVersionValidation::InternalError;
    }
    return *expected.bundleVersion == version ? ResultVersionValidation::CorrectVersion
                                              : ResultVersionValidation::IncorrectVersion;
}

Promise<ResultVersionValidation> Ask(Lifetime& life, const AppKnowledge& knowledge) {
    const Host& host = knowledge.host;
    const std::string address = co_await SelectAddress(life, host, host.config.endpoints.configUris);
    if (address.empty()) {
        co_return ResultVersionValidation::InternalError;
    }
    const std::string target = knowledge.nodeId.empty() ? "updater" : "node/" + knowledge.nodeId + "/updater";
    const UriQuery query{{"bundle_id", host.application.id},           {"platform", "android"},
                         {"bundle_version", host.application.version}, {"player_id", knowledge.PlayerId()},
                         {"appsflyer_id", knowledge.AttributionId()},  {"unity_id", host.device.Facts().id}};
    const WebAnswer answer = co_await Send(
        life, host, WebHelper(address, knowledge.ApplicationSecret()).CreateGetRequest(target, query));
    co_return answer.Good() ? Compare(answer.body, host.application.version)
                            : ResultVersionValidation::InternalError;
}

}  // namespace

Promise<ResultVersionValidation> ValidateVersion(Lifetime& life, const AppKnowledge& knowledge) {
    const Promise<ResultVersionValidation> asked = Ask(life, knowledge);
    co_await Any(asked, knowledge.host.clock.Real(longestCheck));
    const auto result = asked.Done() ? asked.Value() : ResultVersionValidation::InternalError;
    Logger::LogVerbose("[AppVersionValidation] result: " + std::to_string(static_cast<int>(result)));
    co_return result;
}

}  // namespace sdk
