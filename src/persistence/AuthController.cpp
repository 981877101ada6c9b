#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "persistence/AuthDispatcher.h"
#include "shell/GameGlobalConfig.h"

namespace persistence {

class AuthController final : public IAuthController {
public:
    AuthController(Lifetime& scopeLife, AuthDispatcher& authDispatcher, const shell::GameGlobalConfig& config)
        : life(scopeLife), _authDispatcher(authDispatcher), _config(config) {}

    const std::string& GameServerUri() const override { return _session.serverUri; }
    const std::string& SessionId() const override { return _session.sessionId; }
    std::int64_t UserId() const override { return _session.userId; }

    Promise<NetworkResult> DoLoginAsync() override {
        const auto answer = co_await _authDispatcher.DoLoginAsync(_config.uris.authServerUriProd);
        if (answer.Success()) {
            _session = answer.data;
            LogInfo("User ID: " + std::to_string(_session.userId));
            LogInfo(">>> [AuthController] logged in successful");
        }
        co_return answer.networkResult;
    }

    // A login whose session has expired is renewed once, by the server that keeps the player's game.
    Promise<NetworkResult> UpdateLinkAsync(PlatformType platform, std::string platformId) override {
        const NetworkResult first = co_await UpdateLink(platform, platformId);
        if (first != NetworkResult::InvalidSession) {
            co_return first;
        }
        const auto answer = co_await _authDispatcher.DoLoginAsync(_session.serverUri);
        if (!answer.Success()) {
            co_return first;
        }
        _session.serverUri = answer.data.serverUri;
        _session.sessionId = answer.data.sessionId;
        co_return co_await UpdateLink(platform, platformId);
    }

    Promise<DataResult<VersionCheckResponseArgs>> CheckVersionAsync() override {
        return _authDispatcher.CheckVersionAsync(PlatformType::GooglePlay, _config.uris.authServerUriProd);
    }

    Lifetime& life;

private:
    Promise<NetworkResult> UpdateLink(PlatformType platform, std::string platformId) {
        return _authDispatcher.UpdateLinkAsync(platform, std::move(platformId), _session.serverUri,
                                               _session.sessionId);
    }

    AuthDispatcher& _authDispatcher;
    const shell::GameGlobalConfig& _config;
    AuthResponseArgs _session;
};

}  // namespace persistence

template<>
Type Describe<persistence::AuthController>() {
    return Class<persistence::AuthController>("Persistence.AuthController")
        .Is<persistence::IAuthController>()
        .Needs<Lifetime, persistence::AuthDispatcher, shell::GameGlobalConfig>();
}
