#include "shell/StateMachine.h"

#include "engine/core/Scope.h"

#include <algorithm>

namespace shell {

void AnyStateMachine::Change(const Type& type, const Payload& payload) {
    if (&type == _currentType) {
        return;
    }
    IState* const from = _current;
    IState& to = _scope.Get<IState>(type);
    Remember(type, to, payload);

    // Any code called from here on may enter another state, and then that one counts.
    const int change = ++_changes;
    beforeStateChanged.Raise(from, &to);
    if (from && change == _changes) {
        from->_visit.End();
        from->OnExit();
    }
    if (change != _changes) {
        return;
    }
    to._visit.Begin(_scope.life);
    _windows.Arrange(to, FullScreenState(), _isGoingBack);
    _current = &to;
    _currentType = &type;
    if (payload) {
        (*payload)(to);
    } else if (IEnterState* plain = dynamic_cast<IEnterState*>(&to)) {
        plain->OnEnter();
    }
    if (change == _changes) {
        _windows.Show(to, _isGoingBack);
    }
    _isGoingBack = false;
    afterStateChanged.Raise(from, &to);
    TellOfClosed();
}

Promise<> AnyStateMachine::Closed(const Type& type) {
    if (!IsOpen(type)) {
        return {};
    }
    _waiting.push_back({&type, {}});
    return _waiting.back().closed.Get();
}

void AnyStateMachine::TellOfClosed() {
    const auto first = std::stable_partition(_waiting.begin(), _waiting.end(),
                                             [this](const Waiting& one) { return IsOpen(*one.type); });
    std::vector<Waiting> told(std::move_iterator(first), std::move_iterator(_waiting.end()));
    _waiting.erase(first, _waiting.end());
    for (Waiting& one : told) {
        one.closed.Complete();
    }
}

void AnyStateMachine::HideAllWindows() {
    _hidesWindows = true;
    hidingWindows.Raise();
    _windows.CloseAll();
}

void AnyStateMachine::ShowCurrentWindows() {
    _hidesWindows = false;
    if (_current) {
        _windows.Arrange(*_current, FullScreenState(), true);
        _windows.Show(*_current, true);
    }
}

}  // namespace shell
