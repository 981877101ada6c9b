#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>

class Animator;
class Button;
class Label;

namespace shell {
class CloseableView;
}

namespace settings {

// One language, named in that language.
class LanguageButtonView final : public Component {
public:
    void Visit(Fields& f);

    Signal<> clicked;

    void SetText(std::string_view nameLanguage);
    void SetSelected(bool isSelected);

private:
    void Created() override;

    Ref<Button> _btn;
    Ref<Label> _text;
    Ref<Object> _enabledState;
    Ref<Object> _disabledState;
    Ref<Animator> _clips;
};

// The list of all languages that the game speaks, in the order of the columns of `texts.csv`.
class LanguagesView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;

    const std::string& LanguageButtonPrefab() const { return _languageButtonView; }
    Object& Content() const { return *_content; }
    void FitHeight();  // to the number of languages

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<Object> _content;
    std::string _languageButtonView;
};

}  // namespace settings
