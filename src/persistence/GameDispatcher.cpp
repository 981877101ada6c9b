#include "persistence/GameDispatcher.h"

#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Background.h"
#include "engine/device/Uri.h"
#include "persistence/GzipUtils.h"
#include "persistence/HttpRequest.h"

namespace persistence {

namespace {

const std::string binaryContent = "application/octet-stream";

DataResult<std::string> Unpack(const std::string& packed) {
    try {
        return {Decompress(packed, mostProfileBytes), NetworkResult::Ok};
    } catch (const std::exception& error) {
        LogError("The game server's copy of the profile can't be read: " + std::string(error.what()));
        return {packed, NetworkResult::Ok};  // as it is, in case something in it can be rescued
    }
}

}  // namespace

Promise<NetworkResult> GameDispatcher::SaveStateAsync(std::string state, std::string gameServerUri,
                                                      std::string sessionId) {
    if (gameServerUri.empty() || sessionId.empty()) {
        co_return NetworkResult::InvalidSession;
    }
    const std::string packed =
        co_await _background.Run([state = std::move(state)] { return Compress(state); });
    AuthorizedHttpRequest request(_web, Combine(gameServerUri, "gamestate/save"), sessionId);
    const auto answer = co_await request.ExecuteAsync(binaryContent, packed);
    co_return answer.networkResult;
}

Promise<DataResult<std::string>> GameDispatcher::LoadStateAsync(std::string gameServerUri,
                                                                std::string sessionId) {
    if (gameServerUri.empty() || sessionId.empty()) {
        co_return NetworkResult::UnknownError;
    }
    AuthorizedHttpRequest request(_web, Combine(gameServerUri, "gamestate/load"), sessionId);
    DataResult<std::string> answer = co_await request.ExecuteAsync(binaryContent);
    if (!answer.Success()) {
        co_return answer;
    }
    co_return co_await _background.Run([packed = std::move(answer.data)] { return Unpack(packed); });
}

}  // namespace persistence

template<>
Type Describe<persistence::GameDispatcher>() {
    return Class<persistence::GameDispatcher>("Persistence.GameDispatcher")
        .Needs<Lifetime, Web, Background>();
}
