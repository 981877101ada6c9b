#include "events/ExitSimpleRatingEventController.h"

#include "events/CurrentEvent.h"
#include "events/EventTexts.h"
#include "events/ExitSimpleRatingEventView.h"
#include "foundation/TimeCheatPrevention.h"
#include "states/IGameState.h"
#include "towns/ChangeLevelController.h"

namespace events {

void ExitSimpleRatingEventController::Initialize(Lifetime& visit) {
    _view->backClicked.Subscribe(visit, [this] { _history.GoBack(); });
    _view->exitClicked.Subscribe(visit, [this] { _ways.SwitchToCampaign(false); });
    UpdateEndEventTimer();
    _view->Show();
}

void ExitSimpleRatingEventController::UpdateEndEventTimer() {
    const auto* event = _event.Get();
    _view->SetTimer(event ? TimeToEnd(*event, _trustedClock.GetDateTimeUTC(), _texts) : "--:--");
}

void ExitSimpleRatingEventController::Dispose() { _view->Hide(); }

}  // namespace events

template<>
Type Describe<events::ExitSimpleRatingEventController>() {
    using namespace events;
    return Class<ExitSimpleRatingEventController>("Events.ExitSimpleRatingEventController")
        .Needs<shell::ViewContainer<ExitSimpleRatingEventView>, states::IGameStateHistoryController,
               towns::ChangeLevelController, CurrentEvent, foundation::TimeCheatPrevention, Localisation>();
}
