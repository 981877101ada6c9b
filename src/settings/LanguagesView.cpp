#include "settings/LanguagesView.h"

#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "shell/CloseableView.h"

#include <algorithm>

namespace settings {

void LanguageButtonView::Visit(Fields& f) {
    f("btn", _btn)("text", _text)("enabledState", _enabledState)("disabledState", _disabledState);
    f("clips", _clips);
}

void LanguageButtonView::Created() {
    _btn->clicked.Subscribe(life, [this] { clicked.Raise(); });
}

void LanguageButtonView::SetText(std::string_view nameLanguage) { _text->SetText(nameLanguage); }

void LanguageButtonView::SetSelected(bool isSelected) {
    const bool isChosen = isSelected && !_enabledState->ActiveSelf() && Owner().ActiveInHierarchy();
    _enabledState->SetActive(isSelected);
    _disabledState->SetActive(!isSelected);
    if (isChosen) {
        _clips->PlayClip("choose");
    }
}

void LanguagesView::Visit(Fields& f) {
    f("closeableView", _closeableView)("content", _content)("languageButtonView", _languageButtonView);
}

void LanguagesView::FitHeight() {
    constexpr float aroundList = 124;
    constexpr float row = 82;
    constexpr int most = 7;  // more than that are scrolled
    const int count = static_cast<int>(_content->Children().size());
    const int columns = _content->arrange.columns;
    const int rows = std::min((count + columns - 1) / columns, most);
    Owner().place.size.y = aroundList + row * static_cast<float>(rows);
}

void LanguagesView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
}

}  // namespace settings

template<>
Type Describe<settings::LanguageButtonView>() {
    return Class<settings::LanguageButtonView>("Settings.LanguageButtonView");
}
template<>
Type Describe<settings::LanguagesView>() {
    return Class<settings::LanguagesView>("Settings.LanguagesView");
}
