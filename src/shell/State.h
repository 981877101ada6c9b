#pragma once

#include "engine/core/Phase.h"

namespace shell {

// A screen of the game, or whatever else the player can be doing. There is one object of each class; it
// serves every visit and keeps its members in between. Its other bases say what more it can do:
//
//     class ShopState final : public IGameState, public IPayloadedState<std::string>, public IUiWindowState {
//     public:
//         static constexpr Traits traits = FullScreenWindow | DiscardPayload;
class IState {
public:
    using KnownAs = IState;  // in scopes

    // How a state behaves among the others. Derived classes inherit this.
    enum Traits : unsigned {
        RootState = 1,          // the screen at the bottom of the history; entering it forgets all others
        IgnoreInHistory = 2,    // going back passes over it
        PersistentState = 4,    // going back must find it: never together with IgnoreInHistory
        DiscardPayload = 8,     // going back enters it without its payload
        FullScreenWindow = 16,  // its window hides those of other such states, and is shown before OnEnter
        DisablePause = 32,      // a pause of the application is ignored meanwhile
    };
    static constexpr Traits traits{};
    friend constexpr Traits operator|(Traits a, Traits b) { return Traits(unsigned(a) | unsigned(b)); }

    virtual ~IState() = default;
    virtual void OnExit() {}  // the visit has ended

    // Lasts from before the state is entered until it is left for any other, even for one that lies over it:
    // coming back is a new visit, with an OnEnter of its own. Whatever OnEnter begins belongs to the visit:
    // subscriptions, delays, questions. Flows that are members of a state belong to it automatically. Outside
    // of a visit this lifetime has ended, and nothing can be begun.
    Lifetime& Visit() { return _visit.Life(); }

private:
    friend class AnyStateMachine;
    Phase _visit;
};

// Can be entered without a payload.
class IEnterState {
public:
    virtual ~IEnterState() = default;
    virtual void OnEnter() = 0;
};

// Can be entered with a payload, and gets a copy of it again by going back. A state may take several kinds.
template<class Payload>
class IPayloadedState {
public:
    virtual ~IPayloadedState() = default;
    virtual void OnEnter(Payload payload) = 0;
};

// Owns a window. Each show is followed by one close. A full-screen window stays open behind the states over
// it, and may be shown there without a visit: so subscribe to its buttons in OnEnter.
class IUiWindowState {
public:
    virtual ~IUiWindowState() = default;
    virtual void OnShowWindow(bool isGoingBack) = 0;  // when going back, it isn't brought to the front
    virtual void OnCloseWindow() = 0;
};

}  // namespace shell
