#pragma once

#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Fields;
class Label;

namespace updates {

// Thanks the player for updating the game, with up to three gifts. Missing ones aren't shown.
class VersionRewardDialogView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetData(std::string_view title, std::string_view text, std::string_view buttonText,
                 double hardReward, double fameReward, std::string_view extraRewardText);

    Signal<> closed;  // by either button

private:
    void Created() override;

    Ref<Label> _title;
    Ref<Label> _text;
    Ref<Label> _buttonText;
    Ref<Label> _hardText;
    Ref<Label> _fameText;
    Ref<Label> _extraText;
    Ref<Object> _hardRoot;
    Ref<Object> _fameRoot;
    Ref<Object> _extraRoot;
    Ref<Button> _closeButton;
    Ref<Button> _confirmButton;
};

}  // namespace updates
