#include "shell/StateHistoryMachine.h"

#include "engine/core/Expect.h"
#include "engine/core/Log.h"

#include <algorithm>

namespace shell {

AnyStateHistoryMachine::AnyStateHistoryMachine(Scope& scope, const TypeList& states)
    : AnyStateMachine(scope) {
    for (const Type* type : states.All()) {
        const IState::Traits traits = type->TraitsAs<IState>();
        if (traits & IState::IgnoreInHistory && traits & (IState::RootState | IState::PersistentState)) {
            Fail("Going back can't both find and ignore " + std::string(type->ShortName()) + ".");
        }
        if (traits & IState::RootState) {
            if (_root) {
                Fail("Both " + std::string(_root->ShortName()) + " and " + std::string(type->ShortName()) +
                     " are marked as the root state.");
            }
            _root = type;
        }
    }
    Expect(_root, "A history needs a state that is marked as its root.");
}

void AnyStateHistoryMachine::GoBack() {
    if (_isGoingBack) {
        ++_pendingGoBacks;
        LogInfo("Adding pending GoBack: " + ToString());
        return;
    }
    try {
        StepBack();
        while (_pendingGoBacks > 0) {
            --_pendingGoBacks;
            StepBack();
        }
    } catch (...) {
        _pendingGoBacks = 0;
        _isGoingBack = false;
        throw;
    }
}

void AnyStateHistoryMachine::GoBackFrom(const IState& state) {
    if (CurrentState() == &state && IsVisited(state)) {
        GoBack();
    }
}

void AnyStateHistoryMachine::StepBack() {
    for (std::size_t below = Find(CurrentStateType()); below-- > 0;) {
        const Entry entry = _history[below];
        if (!entry.Is(IState::IgnoreInHistory)) {
            _isGoingBack = true;
            Change(*entry.type, entry.Is(IState::DiscardPayload) ? nullptr : entry.payload);
            _isGoingBack = false;
            return;
        }
    }
    Change(*_root, nullptr);
}

void AnyStateHistoryMachine::Remember(const Type& type, IState& state, const Payload& payload) {
    const std::size_t first = &type == _root ? 0 : Find(&type);
    if (first == maxHistoryDepth) {
        Fail("Too many history state records (max " + std::to_string(maxHistoryDepth) + "): " + ToString());
    }
    const std::vector<Entry> closed(_history.begin() + first, _history.end());
    _history.resize(first);
    _history.push_back({&type, &state, payload});
    for (const Entry& entry : closed) {
        if (entry.type != &type) {
            _windows.Close(*entry.state);
        }
    }
}

std::size_t AnyStateHistoryMachine::Find(const Type* type) const {
    std::size_t place = 0;
    while (place < _history.size() && _history[place].type != type) {
        ++place;
    }
    return place;
}

IState* AnyStateHistoryMachine::FullScreenState() const {
    const auto topmost = std::find_if(_history.rbegin(), _history.rend(),
                                      [](const Entry& entry) { return entry.Is(IState::FullScreenWindow); });
    return topmost == _history.rend() ? nullptr : topmost->state;
}

bool AnyStateHistoryMachine::IsOpen(const Type& type) const {
    return CurrentStateType() == &type || Find(&type) < _history.size();
}

std::string AnyStateHistoryMachine::ToString() const {
    std::string text = "[stack(" + std::to_string(_history.size()) + ")=";
    for (const Entry& entry : _history) {
        text += (&entry == _history.data() ? "" : ",") + std::string(entry.type->ShortName());
    }
    return text +
           "; current=" + (CurrentStateType() ? std::string(CurrentStateType()->ShortName()) : "none") + "]";
}

}  // namespace shell
