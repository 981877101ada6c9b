#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

class Button;
class Label;

namespace shelter {

// Asks whether the player wants to leave the shelter. At the end of the first night there is no other choice.
class ExitMiniGameWindow final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SettingsForForcedExit();

    Ref<Button> closeButton;
    Ref<Button> exitButton;

private:
    Ref<Label> _title;
    Ref<Label> _description;
    Ref<Label> _buttonTitle;
    Ref<Object> _day;
    Ref<Object> _morning;
};

// Tells a new player what to do. No zombie comes until they have read it.
class ShelterPresentationOverlayController final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Ref<Button> resumeButton;
};

}  // namespace shelter
