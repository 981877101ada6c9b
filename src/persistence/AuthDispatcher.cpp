#include "persistence/AuthDispatcher.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Hash.h"
#include "engine/device/Uri.h"
#include "persistence/HttpRequest.h"

#include <map>

namespace persistence {

namespace {

const std::string json = "application/json";

struct SignIn {
    void Visit(Fields& f) { f("Version", version)("AuthIds", authIds); }

    std::string version;
    std::map<std::string, std::string> authIds;
};

struct Link {
    void Visit(Fields& f) { f("PlatformType", platform)("PlatformId", id); }

    PlatformType platform;
    std::string id;
};

struct VersionCheck {
    void Visit(Fields& f) { f("PlatformType", platform); }

    PlatformType platform;
};

template<class T>
DataResult<T> Parse(const DataResult<std::string>& answer) {
    if (!answer.Success()) {
        return answer.networkResult;
    }
    T data;
    JsonMistakes mistakes;
    if (!ReadJson("", answer.data, {}, data, mistakes) || !mistakes.empty()) {
        LogError("The game server's answer can't be read: " +
                 (mistakes.empty() ? std::string() : mistakes.front()));
        return NetworkResult::UnknownError;
    }
    return {std::move(data), NetworkResult::Ok};
}

}  // namespace

void AuthResponseArgs::Visit(Fields& f) {
    f("SessionId", sessionId)("ServerUri", serverUri)("UserId", userId);
}

void VersionCheckResponseArgs::Visit(Fields& f) { f("MinVersion", minVersion); }

// Players sign in as guests, by their device: on a new phone they start anew, without their old farm. The
// server knows the device only by a hash.
std::string AuthDispatcher::AuthArgs() const {
    return WriteJson({}, SignIn{_application.version, {{"DeviceId", ToUpper(Md5(_device.Facts().id))}}});
}

Promise<DataResult<AuthResponseArgs>> AuthDispatcher::DoLoginAsync(std::string authUri) {
    HttpRequest request(_web, Combine(authUri, "authentication/signin"));
    const auto answer = Parse<AuthResponseArgs>(co_await request.ExecuteAsync(json, AuthArgs()));
    if (answer.Success() && (Trim(answer.data.sessionId).empty() || Trim(answer.data.serverUri).empty())) {
        LogError("The game server's answer to a sign-in lacks the session or the address");
        co_return NetworkResult::UnknownError;
    }
    if (answer.Success() && !IsSafe(answer.data.serverUri)) {
        LogError("The game server's answer to a sign-in names an address that can't be used: " +
                 WithoutLogin(answer.data.serverUri));
        co_return NetworkResult::UnknownError;
    }
    co_return answer;
}

Promise<NetworkResult> AuthDispatcher::UpdateLinkAsync(PlatformType platform, std::string platformId,
                                                       std::string authUri, std::string sessionId) {
    AuthorizedHttpRequest request(_web, Combine(authUri, "authentication/link/update"), sessionId);
    const auto answer = co_await request.ExecuteAsync(json, WriteJson({}, Link{platform, platformId}));
    co_return answer.networkResult;
}

Promise<DataResult<VersionCheckResponseArgs>> AuthDispatcher::CheckVersionAsync(PlatformType platform,
                                                                                std::string authUri) {
    HttpRequest request(_web, Combine(authUri, "version/check"));
    co_return Parse<VersionCheckResponseArgs>(
        co_await request.ExecuteAsync(json, WriteJson({}, VersionCheck{platform})));
}

}  // namespace persistence

template<>
Type Describe<persistence::AuthDispatcher>() {
    return Class<persistence::AuthDispatcher>("Persistence.AuthDispatcher")
        .Needs<Lifetime, Web, Application, IDevice>();
}
