#include "events/ExitSimpleRatingEventView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "shell/CloseableView.h"

namespace events {

void ExitSimpleRatingEventView::Visit(Fields& f) {
    f("closeableView", _closeableView)("timerValue", _timerValue)("text", _text)("exitButton", _exitButton);
}

void ExitSimpleRatingEventView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { backClicked.Raise(); });
    _exitButton->clicked.Subscribe(life, [this] { exitClicked.Raise(); });
}

void ExitSimpleRatingEventView::SetTimer(std::string_view time) { _timerValue->SetText(time); }
void ExitSimpleRatingEventView::SetTextTerm(std::string_view term) { _text->SetTerm(term); }

}  // namespace events

template<>
Type Describe<events::ExitSimpleRatingEventView>() {
    return Class<events::ExitSimpleRatingEventView>("Events.ExitSimpleRatingEventView");
}
