#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "persistence/GameDispatcher.h"
#include "persistence/IAuthController.h"
#include "persistence/IGameController.h"

namespace persistence {

class GameController final : public IGameController {
public:
    GameController(Lifetime& scopeLife, IAuthController& authController, GameDispatcher& gameDispatcher)
        : life(scopeLife), _authController(authController), _gameDispatcher(gameDispatcher) {}

    Promise<NetworkResult> SaveStateAsync(std::string state) override {
        const NetworkResult first = co_await Save(state);
        if (first != NetworkResult::InvalidSession) {
            co_return first;
        }
        if (co_await _authController.DoLoginAsync() != NetworkResult::Ok) {
            LogError("[GameController] SaveStateAsync was failed! Connection problem " +
                     std::string(NameOf(first)));
            co_return first;
        }
        co_return co_await Save(std::move(state));
    }

    Promise<DataResult<std::string>> LoadStateAsync() override {
        return _gameDispatcher.LoadStateAsync(_authController.GameServerUri(), _authController.SessionId());
    }

    Lifetime& life;

private:
    Promise<NetworkResult> Save(std::string state) {
        return _gameDispatcher.SaveStateAsync(std::move(state), _authController.GameServerUri(),
                                              _authController.SessionId());
    }

    IAuthController& _authController;
    GameDispatcher& _gameDispatcher;
};

}  // namespace persistence

template<>
Type Describe<persistence::GameController>() {
    return Class<persistence::GameController>("Persistence.GameController")
        .Is<persistence::IGameController>()
        .Needs<Lifetime, persistence::IAuthController, persistence::GameDispatcher>();
}
