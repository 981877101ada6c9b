#pragma once

#include "engine/core/Type.h"
#include "shell/State.h"

namespace states {

// A screen of a level. Each window is opened by entering its state and closed by going back. What the state
// begins ends by itself when it is left:
//
//     class GiftGameState final : public IGameState, public shell::IEnterState,
//                                 public shell::IUiWindowState {
//     public:
//         static constexpr Traits traits = FullScreenWindow;
//         GiftGameState(IGameStateHistoryController& history, ViewContainer<GiftView> view, Gifts& gifts);
//
//         void OnEnter() override {
//             _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
//             _view->takeClicked.Subscribe(Visit(), [this] { Take(); });
//         }
//         void OnShowWindow(bool isGoingBack) override { _view->Show(isGoingBack); }
//         void OnCloseWindow() override { _view->Hide(); }
//
//     private:
//         void GoBack() { _history.GoBackFrom(*this); }
//         Promise<> Take() {  // goes no further once the player has left
//             co_await _gifts.Take();
//             GoBack();
//         }
//
// It needs a line in the list of the room's classes.
class IGameState : public shell::IState {
public:
    using KnownAs = Interfaces<shell::IState, IGameState>;
};

// What lies over all screens of a level: the welcome after an absence, gifts of the day, a pause.
class IPauseOverlayGameState : public shell::IState {
public:
    using KnownAs = Interfaces<shell::IState, IPauseOverlayGameState>;
};

// Is called once a frame while it is the current state.
class IUpdatable {
public:
    virtual ~IUpdatable() = default;
    virtual void Update() = 0;
};

// Lets a state close itself.
class IGameStateHistoryController {
public:
    virtual ~IGameStateHistoryController() = default;
    virtual void GoBack() = 0;
    virtual void GoBackFrom(const shell::IState& state) = 0;  // only while that is the current one
    virtual bool HasPendingGoBacks() const = 0;
};

}  // namespace states
