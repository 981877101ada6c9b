#include "shelter/ExitMiniGameWindow.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

namespace shelter {

void ExitMiniGameWindow::Visit(Fields& f) {
    f("closeButton", closeButton)("exitButton", exitButton)("title", _title)("description", _description);
    f("buttonTitle", _buttonTitle)("day", _day)("morning", _morning);
}

void ExitMiniGameWindow::SettingsForForcedExit() {
    const std::string terms = "MiniGames/Shelter/UI/ExitPresentationMiniGameWindow/";
    closeButton->Owner().SetActive(false);
    exitButton->leadsBack = false;  // the window comes by itself: taps on prices mustn't press it
    _title->SetTerm(terms + "Title");
    _description->SetTerm(terms + "Description");
    _buttonTitle->SetTerm(terms + "Button/Exit");
    _day->SetActive(false);
    _morning->SetActive(true);
}

void ShelterPresentationOverlayController::Visit(Fields& f) { f("resumeButton", resumeButton); }

}  // namespace shelter

template<>
Type Describe<shelter::ExitMiniGameWindow>() {
    return Class<shelter::ExitMiniGameWindow>("Shelter.ExitMiniGameWindow");
}
template<>
Type Describe<shelter::ShelterPresentationOverlayController>() {
    return Class<shelter::ShelterPresentationOverlayController>(
        "Shelter.ShelterPresentationOverlayController");
}
