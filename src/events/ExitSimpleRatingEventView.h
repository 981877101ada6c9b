#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Label;

namespace shell {
class CloseableView;
}

namespace events {

// Asks whether the player wants to go home from the event's town.
class ExitSimpleRatingEventView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> exitClicked;
    Signal<> backClicked;

    void SetTimer(std::string_view time);
    void SetTextTerm(std::string_view term);

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<Label> _timerValue;
    Ref<Label> _text;
    Ref<Button> _exitButton;
};

}  // namespace events
