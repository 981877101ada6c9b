#include "shell/StateWindows.h"

#include "shell/State.h"

#include <algorithm>

namespace shell {

void StateWindows::Show(IState& state, bool isGoingBack) {
    IUiWindowState* const window = dynamic_cast<IUiWindowState*>(&state);
    if (window && std::find(_open.begin(), _open.end(), &state) == _open.end()) {
        _open.push_back(&state);
        window->OnShowWindow(isGoingBack);
    }
}

void StateWindows::Close(IState& state) {
    if (std::erase(_open, &state)) {
        dynamic_cast<IUiWindowState&>(state).OnCloseWindow();
    }
}

void StateWindows::CloseAll() {
    while (!_open.empty()) {
        Close(*_open.back());
    }
}

void StateWindows::Arrange(const IState& current, IState* behind, bool isGoingBack) {
    const std::vector<IState*> youngestFirst(_open.rbegin(), _open.rend());
    for (IState* state : youngestFirst) {
        if (state != &current && state != behind) {
            Close(*state);
        }
    }
    if (behind) {
        Show(*behind, isGoingBack);
    }
}

}  // namespace shell
