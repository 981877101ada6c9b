#pragma once

#include "shell/StateMachine.h"

#include <cstddef>
#include <string>
#include <vector>

namespace shell {

// The part of each state machine with a history that is the same for all kinds of states.
class AnyStateHistoryMachine : public AnyStateMachine {
public:
    static constexpr std::size_t maxHistoryDepth = 32;  // how many screens may lie over each other

    // Exactly one of the states is the root.
    AnyStateHistoryMachine(Scope& scope, const TypeList& states);

    // Closes the current state and enters the one below it again, with the payload it had. If there is none
    // below, it enters the root. A call during a step back waits for the end of that step.
    void GoBack();

    // The same for a state that closes itself. Nothing happens if it has already been left: a second tap on
    // its button or an answer that comes late must not close the state below.
    void GoBackFrom(const IState& state);

    bool IsGoingBack() const { return _isGoingBack; }
    int PendingGoBackCount() const { return _pendingGoBacks; }

    // The current state stays, and going back from it leads to the root.
    void ClearHistory() { _history.clear(); }

    // Whether a state of this class, or of one that derives from it, is open.
    template<class T>
    bool IsInStack() const {
        for (const Entry& entry : _history) {
            if (dynamic_cast<const T*>(entry.state)) {
                return true;
            }
        }
        return false;
    }

    // "[stack(2)=FarmState,ShopState; current=ShopState]"
    std::string ToString() const;

private:
    struct Entry {
        const Type* type;
        IState* state;
        Payload payload;

        bool Is(IState::Traits trait) const { return type->TraitsAs<IState>() & trait; }
    };

    void Remember(const Type& type, IState& state, const Payload& payload) override;
    IState* FullScreenState() const override;
    bool IsOpen(const Type& type) const override;
    void StepBack();
    std::size_t Find(const Type* type) const;  // the size of the history when it isn't there

    const Type* _root = nullptr;
    std::vector<Entry> _history;  // the oldest first; none twice
    int _pendingGoBacks = 0;
};

// States that lie over each other: opening a window is entering its state, closing it is going back. A state
// that is entered again closes all that have been opened since.
template<class Kind>
class StateHistoryMachine : public StateMachineOf<Kind, AnyStateHistoryMachine> {
public:
    using StateMachineOf<Kind, AnyStateHistoryMachine>::StateMachineOf;
};

}  // namespace shell
