#include "settings/Classes.h"

#include "engine/core/Type.h"

namespace settings {

class AgreementsController;
class AgreementsOverlayGameState;
class AgreementsView;
class AutoDisableZoomAnimationAfter5LevelSystem;
class EnterSettingsView;
class IDFAOverlayGameState;
class IDFAView;
class LanguageButtonView;
class LanguageSettingsGameState;
class LanguagesView;
class SettingsController;
class SettingsGameState;
class SettingsView;
class SupportFacts;
class SupportLetter;
class UserLoginBadgeSystem;

}  // namespace settings

TypeList settings::Classes() {
    return TypeList()
        .Add<AgreementsController, SettingsController, SupportFacts, SupportLetter>()
        .Add<AgreementsOverlayGameState, IDFAOverlayGameState>()
        .Add<LanguageSettingsGameState, SettingsGameState>()
        .Add<AutoDisableZoomAnimationAfter5LevelSystem, UserLoginBadgeSystem>();
}

TypeList settings::Components() {
    return TypeList()
        .Add<AgreementsView, EnterSettingsView, IDFAView, LanguageButtonView, LanguagesView, SettingsView>();
}
