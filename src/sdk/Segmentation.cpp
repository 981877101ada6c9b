#include "sdk/Segmentation.h"

#include "engine/core/Json.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "sdk/AppKnowledge.h"
#include "sdk/Logger.h"
#include "sdk/WebHelper.h"
#include "shell/GameGlobalConfig.h"

namespace sdk {

namespace {

constexpr std::string_view storedKey = "config";
constexpr std::size_t unitLength = 16;
constexpr float longestRequest = 10;  // seconds for the mediation server to answer

}  // namespace

void Segmentation::RequestToken::Visit(Fields& f) {
    f("ad_unit", adUnit)("exists", exists)("request_id", requestId);
}

Segmentation::Segmentation(const AppKnowledge& knowledge, std::string rewardedAdsId, std::string appId)
    : _knowledge(knowledge), _rewardedAdsId(std::move(rewardedAdsId)), _appId(std::move(appId)) {}

Promise<> Segmentation::Init(std::string attributionId) {
    _attributionId = std::move(attributionId);
    _mediationAddress =
        co_await SelectAddress(life, _knowledge.host, _knowledge.host.config.endpoints.mediationUris);
    co_await RequestNewId();
}

Promise<> Segmentation::RequestNewId() {
    TakeStored();
    if (_mediationAddress.empty()) {
        Logger::LogError("MediationError: no server answers");
        co_return;
    }
    const Host& host = _knowledge.host;
    const UriQuery query{{"bundle_id", host.application.id},
                         {"platform", "Android"},
                         {"app_id", _appId},
                         {"idfa", _attributionId},
                         {"device_name", host.device.Facts().model},
                         {"session_id", _knowledge.sessionId},
                         {"unity_id", host.device.Facts().id},
                         {"player_id", _knowledge.PlayerId()}};
    WebRequest request{.address = Combine(_mediationAddress, "v3/node/" + _knowledge.nodeId, query),
                       .headers = IdentifyingHeaders(),
                       .seconds = longestRequest};
    const WebAnswer answer = co_await Send(life, host, std::move(request));
    if (answer.Good()) {
        TakeAnswer(answer.body);
    }
}

void Segmentation::TakeStored() {
    RequestToken token;
    JsonMistakes mistakes;
    const std::string stored = _knowledge.host.preferences.Text(storedKey);
    if (!stored.empty() && ReadJson("", stored, {}, token, mistakes)) {
        Use(token);
    }
}

void Segmentation::TakeAnswer(const std::string& body) {
    RequestToken token;
    JsonMistakes mistakes;
    if (!ReadJson("", body, {}, token, mistakes) || !mistakes.empty()) {
        Logger::LogError("MediationError: " + mistakes.front());
        return;
    }
    _knowledge.host.preferences.Set(storedKey, std::string_view(WriteJson({}, token)));
    _knowledge.host.preferences.Save();
    Use(token);
}

void Segmentation::Use(const RequestToken& token) {
    const bool valid = token.adUnit.size() == unitLength;
    _fixedId = valid ? token.adUnit : _rewardedAdsId;
    if (valid && token.exists) {
        onIdRedefined.Raise(_fixedId);
    }
}

}  // namespace sdk
