#pragma once

#include "engine/core/Needs.h"
#include "engine/stage/ViewFiller.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class Button;

namespace persistence {
struct GameDataStorage;
}
namespace shell {
class CloseableView;
class DefinitionsHolder;
}  // namespace shell
namespace towns {
class ChangeLevelController;
}

namespace shelter {

// Invites the player from the farm into the shelter.
class EnterMiniGameWindow final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Ref<shell::CloseableView> closeable;
    Ref<Button> enterButton;
};

class EnterMiniGameState final : public states::IGameState,
                                 public shell::IEnterState,
                                 public shell::IUiWindowState {
public:
    static constexpr Traits traits = PersistentState | FullScreenWindow;

    EnterMiniGameState(states::IGameStateHistoryController& history,
                       shell::ViewContainer<EnterMiniGameWindow> window, towns::ChangeLevelController& ways,
                       const shell::DefinitionsHolder& definitions, persistence::GameDataStorage& storage)
        : _history(history), _window(window), _ways(ways), _definitions(definitions), _storage(storage) {}

    void OnEnter() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack();
    void StartGame();

    states::IGameStateHistoryController& _history;
    shell::ViewContainer<EnterMiniGameWindow> _window;
    towns::ChangeLevelController& _ways;
    const shell::DefinitionsHolder& _definitions;
    persistence::GameDataStorage& _storage;
};

}  // namespace shelter
