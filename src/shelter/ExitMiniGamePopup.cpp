#include "shelter/ExitMiniGamePopup.h"

#include "definitions/Levels.h"
#include "engine/stage/Button.h"
#include "persistence/GameDataStorage.h"
#include "persistence/SerializationService.h"
#include "shelter/ExitMiniGameWindow.h"
#include "shelter/ShelterController.h"
#include "shelter/ShelterRunner.h"
#include "shelter/ShelterView.h"
#include "states/ExitLevelGameState.h"
#include "towns/CampaignService.h"

namespace shelter {

ExitMiniGamePopup::ExitMiniGamePopup(Lifetime& scopeLife, ShelterView& view, ShelterController& shelter,
                                     ShelterRunner& runner, const towns::CampaignService& campaign,
                                     persistence::SerializationService& saves,
                                     persistence::GameDataStorage& storage, states::ILevelExit& exit)
    : life(scopeLife),
      _view(view),
      _shelter(shelter),
      _runner(runner),
      _campaign(campaign),
      _saves(saves),
      _storage(storage),
      _exit(exit) {}

void ExitMiniGamePopup::OnInitialise() {
    const ExitMiniGameWindow& window = *_view.exitWindow;
    _view.callExitMiniGameWindowButton->clicked.Subscribe(life, [this] { ShowExitMiniGameWindow(); });
    window.closeButton->clicked.Subscribe(life, [this] { CloseMiniGamePopup(); });
    window.exitButton->clicked.Subscribe(life, [this] { ExitMiniGame(); });
    if (_storage.miniGameRequirePresentation) {
        BeginFirstNight();
    }
}

void ExitMiniGamePopup::BeginFirstNight() {
    _view.callExitMiniGameWindowButton->Owner().SetActive(false);
    _shelter.presentationCompleted.Subscribe(life, [this] { ForcedExit(); });
    ShelterPresentationOverlayController& overlay = *_view.presentation;
    overlay.Show(shell::UIShowFlags::Instant);
    overlay.resumeButton->clicked.Subscribe(life, [this, &overlay] {
        overlay.Hide();
        _runner.isRunning = true;
    });
}

void ExitMiniGamePopup::ForcedExit() {
    _view.exitWindow->SettingsForForcedExit();
    ShowExitMiniGameWindow();
}

void ExitMiniGamePopup::ShowExitMiniGameWindow() { _view.exitWindow->Show(); }
void ExitMiniGamePopup::CloseMiniGamePopup() { _view.exitWindow->Hide(); }

void ExitMiniGamePopup::ExitMiniGame() {
    if (std::exchange(_isLeaving, true)) {
        return;
    }
    _storage.miniGameRequirePresentation = false;
    _saves.Serialize(true);
    _saves.SetLocationToLoad(std::to_string(_campaign.CampaignLevel().id));
    _saves.SetMiniGameToLoad("");
    _exit.LeaveLevel();
}

}  // namespace shelter

template<>
Type Describe<shelter::ExitMiniGamePopup>() {
    using namespace shelter;
    return Class<ExitMiniGamePopup>("Shelter.ExitMiniGamePopup")
        .Needs<Lifetime, ShelterView, ShelterController, ShelterRunner, towns::CampaignService,
               persistence::SerializationService, persistence::GameDataStorage, states::ILevelExit>();
}
