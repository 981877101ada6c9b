#include "shell/CloseableView.h"

#include "engine/core/Log.h"
#include "engine/stage/Button.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "engine/stage/ViewFiller.h"

namespace shell {

void CloseableView::Visit(Fields& f) {
    f("closeButtons", _closeButtons)("closeButtonsToHide", _closeButtonsToHide)("closeEnabled",
                                                                                _closeEnabled);
}

template<class T>
std::vector<Ref<T>> CloseableView::Existing(const std::vector<Ref<T>>& buttons, const char* field) const {
    std::vector<Ref<T>> existing;
    for (const Ref<T>& button : buttons) {
        if (button) {
            existing.push_back(button);
        } else {
            LogError("null button in CloseableView/" + std::string(field) + " " + Owner().Path());
        }
    }
    return existing;
}

void CloseableView::Created() {
    _closeButtons = Existing(_closeButtons, "_closeButtons");
    _closeButtonsToHide = Existing(_closeButtonsToHide, "_closeButtonsToHide");
    for (const Ref<Button>& button : _closeButtons) {
        button->clicked.Subscribe(life, [this] {
            if (_closeEnabled) {
                closeClicked.Raise();
            }
        });
    }
    ShowButtons();
}

void CloseableView::SetCloseEnabled(bool enabled) {
    if (_closeEnabled != enabled) {
        _closeEnabled = enabled;
        ShowButtons();
    }
}

void CloseableView::ShowButtons() const { SetActive(_closeButtonsToHide, _closeEnabled); }

}  // namespace shell

template<>
Type Describe<shell::CloseableView>() {
    return Class<shell::CloseableView>("Shell.CloseableView");
}
