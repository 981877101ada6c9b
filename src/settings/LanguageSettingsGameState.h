#pragma once

#include "shell/ViewContainer.h"
#include "states/IGameState.h"

#include <string>
#include <utility>
#include <vector>

class Localisation;
class Views;

namespace settings {

class LanguageButtonView;
class LanguagesView;
class SettingsController;

// The list of languages. It lies over the settings, which change language at once.
class LanguageSettingsGameState final : public states::IGameState,
                                        public shell::IEnterState,
                                        public shell::IUiWindowState {
public:
    LanguageSettingsGameState(shell::ViewContainer<LanguagesView> view, SettingsController& settings,
                              states::IGameStateHistoryController& history, const Localisation& texts,
                              Views& views);

    void OnEnter() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }
    void SpawnButtons();
    void ShowSelected();

    shell::ViewContainer<LanguagesView> _view;
    SettingsController& _settings;
    states::IGameStateHistoryController& _history;
    const Localisation& _texts;
    Views& _views;
    std::vector<std::pair<std::string, LanguageButtonView*>> _languageBtns;
};

}  // namespace settings
