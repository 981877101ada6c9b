#include "persistence/HttpRequest.h"

#include "engine/core/Log.h"
#include "engine/device/Uri.h"
#include "persistence/GzipUtils.h"

namespace persistence {

namespace {

// Seconds until the game gives up on a game server that doesn't answer.
constexpr float loginTimeout = 30;  // then the player reads that the connection is lost
constexpr float saveTimeout = 2;    // for sending or fetching a save

}  // namespace

HttpRequest::HttpRequest(Web& web, std::string address)
    : _request{.address = std::move(address), .seconds = loginTimeout, .mostBytes = mostProfileBytes},
      _web(web) {}

AuthorizedHttpRequest::AuthorizedHttpRequest(Web& web, std::string address, std::string sessionId)
    : HttpRequest(web, std::move(address)) {
    _request.headers.emplace_back("X-Session-Id", std::move(sessionId));
    _request.seconds = saveTimeout;
}

Promise<DataResult<std::string>> HttpRequest::ExecuteAsync(std::string contentType, std::string data) {
    if (!IsSafe(_request.address)) {
        LogError("[HttpRequest] needs an address that begins with https: \"" +
                 WithoutLogin(_request.address) + "\"");
        co_return NetworkResult::UnknownError;
    }
    _request.headers.emplace_back("Content-Type", std::move(contentType));
    _request.body = std::move(data);
    WebAnswer answer = co_await _web.Send(std::move(_request));
    if (!answer.Good()) {
        LogWarning("[HttpRequest] failed with response code: " + std::to_string(answer.status) +
                   (answer.error.empty() ? "" : " (" + answer.error + ")"));
    }
    const bool answered = answer.outcome == WebAnswer::Outcome::Answered;
    const NetworkResult result = GetResult(answered ? answer.status : 0);
    if (result != NetworkResult::Ok) {
        co_return result;
    }
    co_return {std::move(answer.body), result};
}

}  // namespace persistence
