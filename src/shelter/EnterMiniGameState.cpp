#include "shelter/EnterMiniGameState.h"

#include "definitions/Shelter.h"
#include "engine/stage/Button.h"
#include "persistence/GameDataStorage.h"
#include "shell/CloseableView.h"
#include "shell/DefinitionsHolder.h"
#include "towns/ChangeLevelController.h"

namespace shelter {

void EnterMiniGameWindow::Visit(Fields& f) { f("closeable", closeable)("enterButton", enterButton); }

void EnterMiniGameState::OnEnter() {
    _storage.isOutMiniGameWelcomeWindow = true;
    _storage.hasVisitedMiniGame = true;
    _window->closeable->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
    _window->enterButton->clicked.Subscribe(Visit(), [this] { StartGame(); });
}

void EnterMiniGameState::OnShowWindow(bool isGoingBack) { _window->Show(isGoingBack); }
void EnterMiniGameState::OnCloseWindow() { _window->Hide(); }
void EnterMiniGameState::GoBack() { _history.GoBackFrom(*this); }

void EnterMiniGameState::StartGame() {
    _ways.StartNewLevelMiniGame(_definitions.Get<definitions::ShelterMiniGameDef>().levelId);
}

}  // namespace shelter

template<>
Type Describe<shelter::EnterMiniGameWindow>() {
    return Class<shelter::EnterMiniGameWindow>("Shelter.EnterMiniGameWindow");
}
template<>
Type Describe<shelter::EnterMiniGameState>() {
    using namespace shelter;
    return Class<EnterMiniGameState>("Shelter.EnterMiniGameState")
        .Needs<states::IGameStateHistoryController, shell::ViewContainer<EnterMiniGameWindow>,
               towns::ChangeLevelController, shell::DefinitionsHolder, persistence::GameDataStorage>();
}
