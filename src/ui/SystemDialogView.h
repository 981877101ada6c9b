#pragma once

#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Fields;
class Label;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

namespace ui {

// A message with one button.
class SystemDialogView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetData(std::string_view title, std::string_view text, std::string_view buttonText,
                 bool enableClose);

    Ref<shell::CloseableView> closeable;
    Ref<Button> confirmButton;

private:
    Ref<shell::TitleView> _title;
    Ref<Label> _text;
    Ref<Label> _buttonText;
};

}  // namespace ui
