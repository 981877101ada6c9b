#include "events/ExitSimpleRatingEventGameState.h"

#include "engine/core/Needs.h"
#include "events/CurrentEvent.h"
#include "events/EventTexts.h"
#include "events/ExitSimpleRatingEventView.h"
#include "foundation/TimeCheatPrevention.h"
#include "towns/ChangeLevelController.h"
#include "world/Player.h"

namespace events {

void ExitSimpleRatingEventGameState::OnEnter() {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->exitClicked.Subscribe(Visit(), [this] { _ways.SwitchToCampaign(false); });
    Update();
    _view->Show();
}

void ExitSimpleRatingEventGameState::OnExit() { _view->Hide(); }

void ExitSimpleRatingEventGameState::Update() {
    const auto* event = _event.Get();
    _view->SetTimer(event ? TimeToEnd(*event, _trustedClock.GetDateTimeUTC(), _texts) : "--:--");
    const bool isOver = _event.Is(world::ThematicEventStateType::Finished);  // there is no coming back then
    _view->SetTextTerm(isOver ? "Events/MV/EndEvent/Title" : "Events/MV/ExitEvent/Text");
}

}  // namespace events

template<>
Type Describe<events::ExitSimpleRatingEventGameState>() {
    using namespace events;
    return Class<ExitSimpleRatingEventGameState>("Events.ExitSimpleRatingEventGameState")
        .Needs<shell::ViewContainer<ExitSimpleRatingEventView>, states::IGameStateHistoryController,
               towns::ChangeLevelController, CurrentEvent, foundation::TimeCheatPrevention, Localisation>();
}
