#include "events/ThematicEventItemController.h"

#include "definitions/ThematicEvents.h"
#include "engine/device/Localisation.h"
#include "events/CurrentEvent.h"
#include "events/EnterSimpleRatingEventGameState.h"
#include "events/EventTexts.h"
#include "events/FinalRewardRatingEventGameState.h"
#include "events/ThematicEventItemView.h"
#include "foundation/TimeCheatPrevention.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "world/Player.h"

namespace events {

using enum ThematicButtonEventState;
using world::CurrentThematicEvent;

namespace {

constexpr std::string_view thematicEventCommonIcon = "Down_panel_BonusLvl_btn_icon";

ThematicButtonEventState StateOf(const CurrentThematicEvent& event) {
    switch (event.state) {
        case world::ThematicEventStateType::Available:
            return StartsIn;
        case world::ThematicEventStateType::Started:
            return event.isVisited ? EndsIn : Processing;
        case world::ThematicEventStateType::Finished:
            return event.isVisited ? Collect : Exit;
        default:
            return None;
    }
}

// Indexed by the state.
constexpr std::string_view terms[] = {
    "",
    "Window/Main/Button/ThematicEvent/Start",
    "Window/Main/Button/ThematicEvent/Process",
    "Window/Main/Button/ThematicEvent/End",
    "Window/Main/Button/ThematicEvent/Claim",
    "Window/Main/Button/ThematicEvent/Process",
};

}  // namespace

ThematicEventItemController::ThematicEventItemController(Lifetime& life, Maybe<ThematicEventItemView> view,
                                                         const CurrentEvent& event,
                                                         const foundation::TimeCheatPrevention& trustedClock,
                                                         const Localisation& texts,
                                                         shell::IAssetProvider& assets,
                                                         Later<states::GameStateMachine> screens)
    : _view(view),
      _event(event),
      _trustedClock(trustedClock),
      _texts(texts),
      _assets(assets),
      _screens(screens) {
    if (_view) {
        _view->simpleEventClick.Subscribe(life, [this] { OnSimpleEventBtnClick(); });
    }
}

// The button is there from the first town on, whenever an event is announced, runs or has prizes to be taken.
void ThematicEventItemController::UpdateEventButtonState() {
    if (!_view) {
        return;
    }
    const auto* event = _event.Get();
    _currentType = event ? StateOf(*event) : None;
    _view->EnableInfoPanel(_currentType != None);
    if (_currentType != None) {
        Show(*event);
    }
}

// The text and the time left on the event's button, its picture and its red dot.
void ThematicEventItemController::Show(const CurrentThematicEvent& event) {
    const DateTime next = _currentType == StartsIn ? event.startDate : event.startDate + event.duration;
    const Duration left = next - _trustedClock.GetDateTimeUTC();
    const std::optional<EventTimer> timer = TimerOf(event, _trustedClock.GetDateTimeUTC(), _texts);
    const std::string time = timer ? timer->value : "";
    _view->SetStateText(_texts.Translate(terms[static_cast<std::size_t>(_currentType)], {time}), false);
    _view->SetSecondsLeft(_currentType == Exit || _currentType == Collect ? 0 : left.TotalSeconds());

    const auto* model = _event.Model();
    const std::string_view icon = model ? model->eventIcon : thematicEventCommonIcon;
    _view->SetEventIcon(_assets.Picture(icon));
    _view->SetEventButtonVisual(model);
    _view->ShowLock(false);
    _view->SetInteractable(_currentType != Exit);
    const bool isNew = _currentType == Processing && _event.OpensInTown() == 0;
    _view->ShowBadge(isNew || _currentType == Collect);
}

void ThematicEventItemController::OnSimpleEventBtnClick() const {
    if (_currentType == Collect) {
        _screens->Enter<FinalRewardRatingEventGameState>();
    } else if (_currentType != Exit) {
        _screens->Enter<EnterSimpleRatingEventGameState>();
    }
}

}  // namespace events

template<>
Type Describe<events::ThematicEventItemController>() {
    using namespace events;
    return Class<ThematicEventItemController>("Events.ThematicEventItemController")
        .Is<states::IFarmListener>()
        .Needs<Lifetime, Maybe<ThematicEventItemView>, CurrentEvent, foundation::TimeCheatPrevention,
               Localisation, shell::IAssetProvider, Later<states::GameStateMachine>>();
}
