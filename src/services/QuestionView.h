#pragma once

#include "engine/core/Signal.h"
#include "shell/UIWindow.h"

#include <string>

class Button;
class Fields;
class Label;

namespace shell {
class TitleView;
}

namespace services {

struct QuestionTexts {
    std::string title;
    std::string body;
    std::string yes;
    std::string no;
};

// A question with two answers.
class QuestionView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetData(const QuestionTexts& texts);

    Signal<bool> answered;

private:
    void Created() override;

    Ref<shell::TitleView> _title;
    Ref<Label> _text;
    Ref<Button> _yesButton;
    Ref<Button> _noButton;
    Ref<Label> _yesText;
    Ref<Label> _noText;
};

}  // namespace services
