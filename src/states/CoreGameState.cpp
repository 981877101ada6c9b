#include "states/CoreGameState.h"

#include "engine/core/Scope.h"
#include "engine/stage/Object.h"
#include "ui/UIRootView.h"

namespace states {

void CoreGameState::OnShowWindow(bool) { _root.MainScreen().SetActive(true); }
void CoreGameState::OnCloseWindow() { _root.MainScreen().SetActive(false); }

}  // namespace states

template<>
Type Describe<states::CoreGameState>() {
    return Class<states::CoreGameState>("States.CoreGameState").Needs<ui::UIRootView>();
}
