#include "sdk/WebHelper.h"

#include "engine/device/Hash.h"
#include "sdk/Host.h"
#include "sdk/Logger.h"

namespace sdk {

namespace {

constexpr float probeSeconds = 3;  // for an address to answer, before the next one is tried

// Trouble is logged once for each address, and so is its end: a game that is offline asks every second.
void LogChange(std::set<std::string>& failing, const std::string& address, const WebAnswer& answer) {
    const std::string place = address.substr(0, address.find('?'));
    if (answer.Good() && failing.erase(place) > 0) {
        Logger::LogWarning("It answers again: " + Logger::Address(address));
    } else if (!answer.Good() && failing.insert(place).second) {
        Logger::LogWarning("Error: " + std::to_string(answer.status) + " " + answer.error + " " +
                           Logger::Address(address));
    }
}

}  // namespace

WebHelper::WebHelper(std::string uri, const std::string& applicationSecret, float timeout,
                     std::string proxyUri)
    : _uri(std::move(uri)),
      _proxyUri(std::move(proxyUri)),
      _token(Sha256(applicationSecret)),
      _timeout(timeout) {}

WebRequest WebHelper::Create(const std::string& target, const UriQuery& query) const {
    WebRequest request{.address = Combine(Uri(), target, query), .headers = IdentifyingHeaders()};
    request.headers.emplace_back("Content-Type", "application/json; charset=UTF-8");
    request.headers.emplace_back("token", _token);
    if (request.address.empty()) {
        Logger::LogError("No address can be made of \"" + Logger::Address(Uri()) + "\" and \"" +
                         Logger::Private(target) + "\"");
    }
    return request;
}

WebRequest WebHelper::CreatePostRequest(const std::string& target, std::string json,
                                        const UriQuery& query) const {
    WebRequest request = Create(target, query);
    request.seconds = _timeout;
    Logger::LogVerbose("Requesting " + Logger::Address(request.address) + " with json " +
                       Logger::Private(json));
    request.body = std::move(json);
    return request;
}

WebRequest WebHelper::CreateGetRequest(const std::string& target, const UriQuery& query,
                                       const std::string& blocksHash) const {
    WebRequest request = Create(target, query);
    request.seconds = getSeconds;
    if (!blocksHash.empty()) {
        request.headers.emplace_back("CacheTag", blocksHash);
    }
    Logger::LogVerbose("Requesting " + Logger::Address(request.address));
    return request;
}

WebHeaders IdentifyingHeaders() {
    const std::string identity = "PlatformSDK_" + std::string(sdkVersion);
    return {{"sdk_version", identity}, {"user-agent", identity}};
}

Promise<WebAnswer> Send(Lifetime&, const Host& host, WebRequest request) {
    const std::string address = request.address;
    WebAnswer answer = co_await host.web.Send(std::move(request));
    LogChange(*host.failing, address, answer);
    co_return answer;
}

Promise<std::string> SelectAddress(Lifetime& life, const Host& host, std::vector<std::string> addresses) {
    for (const std::string& address : addresses) {
        const WebAnswer answer = co_await Send(life, host, {.address = address, .seconds = probeSeconds});
        if (answer.Good()) {
            Logger::LogVerbose("Selected address: " + Logger::Address(address));
            co_return address;
        }
    }
    co_return "";
}

}  // namespace sdk
