#include "settings/LanguageSettingsGameState.h"

#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Views.h"
#include "settings/LanguagesView.h"
#include "settings/SettingsController.h"

namespace settings {

LanguageSettingsGameState::LanguageSettingsGameState(shell::ViewContainer<LanguagesView> view,
                                                     SettingsController& settings,
                                                     states::IGameStateHistoryController& history,
                                                     const Localisation& texts, Views& views)
    : _view(view), _settings(settings), _history(history), _texts(texts), _views(views) {}

void LanguageSettingsGameState::SpawnButtons() {
    for (const std::string& language : _texts.Languages()) {
        auto& button =
            _views.Instantiate(_view->LanguageButtonPrefab(), _view->Content()).Require<LanguageButtonView>();
        button.SetText(_texts.Translate("Window/Languages/" + language));
        button.clicked.Subscribe(button.life, [this, language] {
            _settings.ChangeLocalization(language);
            ShowSelected();
        });
        _languageBtns.emplace_back(language, &button);
    }
    _view->FitHeight();
}

void LanguageSettingsGameState::ShowSelected() {
    for (const auto& [language, button] : _languageBtns) {
        button->SetSelected(language == _texts.Language());
    }
}

void LanguageSettingsGameState::OnEnter() {
    if (_languageBtns.empty()) {
        SpawnButtons();
    }
    ShowSelected();
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
}

void LanguageSettingsGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void LanguageSettingsGameState::OnCloseWindow() { _view->Hide(); }

}  // namespace settings

template<>
Type Describe<settings::LanguageSettingsGameState>() {
    return Class<settings::LanguageSettingsGameState>("Settings.LanguageSettingsGameState")
        .Needs<shell::ViewContainer<settings::LanguagesView>, settings::SettingsController,
               states::IGameStateHistoryController, Localisation, Views>();
}
