#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/core/Type.h"
#include "shell/State.h"
#include "shell/StateWindows.h"

#include <concepts>
#include <memory>
#include <utility>
#include <vector>

namespace shell {

// The part of each state machine that is the same for all kinds of states.
class AnyStateMachine {
public:
    explicit AnyStateMachine(Scope& scope) : _scope(scope) {}
    virtual ~AnyStateMachine() = default;

    // From which state to which. The first one comes from null.
    Signal<IState*, IState*> beforeStateChanged;
    Signal<IState*, IState*> afterStateChanged;

    // Null until a state has been entered.
    IState* CurrentState() const { return _current; }
    const Type* CurrentStateType() const { return _currentType; }

    template<class T>
    bool IsActive() const {
        return _currentType == &TypeOf<T>();
    }
    bool CurrentIs(IState::Traits trait) const {
        return _currentType && _currentType->TraitsAs<IState>() & trait;
    }

    void Enter(const Type& type) { Change(type, nullptr); }  // a class that is known only at run time

    template<class Given>
    void Enter(const Type& type, Given given) {  // of exactly the type that the state takes
        auto give = [payload = std::move(given)](IState& state) {
            dynamic_cast<IPayloadedState<Given>&>(state).OnEnter(payload);
        };
        Change(type, std::make_shared<const Callback<void(IState&)>>(std::move(give)));
    }

    // Done when the state has been closed. It may be below others in the meantime.
    template<class T>
    [[nodiscard]] Promise<> Closed() {
        return Closed(TypeOf<T>());
    }

    // Hides all windows so that the whole scene can be seen, until ShowCurrentWindows is called.
    void HideAllWindows();
    void ShowCurrentWindows();
    bool HidesWindows() const { return _hidesWindows; }
    Signal<> hidingWindows;  // for windows that belong to no state

protected:
    // Calls a state's OnEnter with a payload. Null when there is none.
    using Payload = std::shared_ptr<const Callback<void(IState&)>>;

    void Change(const Type& type, const Payload& payload);
    static bool IsVisited(const IState& state) { return state._visit.Running(); }  // false while being left

    StateWindows _windows;
    bool _isGoingBack = false;

private:
    struct Waiting {
        const Type* type;
        Deferred<> closed;
    };

    // Machines with a history override these.
    virtual void Remember(const Type&, IState&, const Payload&) {}
    virtual IState* FullScreenState() const { return nullptr; }  // the topmost
    virtual bool IsOpen(const Type& type) const { return _currentType == &type; }

    Promise<> Closed(const Type& type);
    void TellOfClosed();

    Scope& _scope;  // makes each state on its first entry
    IState* _current = nullptr;
    const Type* _currentType = nullptr;
    int _changes = 0;
    bool _hidesWindows = false;
    std::vector<Waiting> _waiting;
};

// The kind of payload that a state takes. There is no such type for a state that takes none or several kinds.
template<class P>
P PayloadOf(const IPayloadedState<P>& state);
template<class T>
using OnlyPayload = decltype(PayloadOf(std::declval<const T&>()));

// Lets the states of one kind be entered. Entering the current one again does nothing.
template<class Kind, class Machine>
class StateMachineOf : public Machine {
public:
    using Machine::Enter;
    using Machine::Machine;

    template<class T>
    requires std::derived_from<T, Kind> && std::derived_from<T, IEnterState>
    void Enter() { this->Change(TypeOf<T>(), nullptr); }

    // `Enter<ShopState>("Hard")`, `Enter<GiftState>({.coins = 30})`. If a state takes several kinds of
    // payload, the argument has to be exactly one of them.
    template<class T, class Given = OnlyPayload<T>>
    requires std::derived_from<T, Kind>
    void Enter(Given given) {
        if constexpr (std::derived_from<T, IPayloadedState<Given>>) {
            auto give = [payload = std::move(given)](IState& state) {
                static_cast<IPayloadedState<Given>&>(static_cast<T&>(state)).OnEnter(payload);
            };
            this->Change(TypeOf<T>(), std::make_shared<const Callback<void(IState&)>>(std::move(give)));
        } else {
            Enter<T, OnlyPayload<T>>(std::move(given));
        }
    }
};

// Each state replaces the one before.
template<class Kind>
class BaseStateMachine : public StateMachineOf<Kind, AnyStateMachine> {
public:
    using StateMachineOf<Kind, AnyStateMachine>::StateMachineOf;
};

}  // namespace shell
