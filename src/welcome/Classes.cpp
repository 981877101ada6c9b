#include "welcome/Classes.h"

#include "engine/core/Type.h"

namespace welcome {

class AfterWelcomeBackGameState;
class WelcomeBackController;
class WelcomeBackEcsController;
class WelcomeBackGameState;
class WelcomeBackFX;
class WelcomeBackOfferView;
class WelcomeBackOffers;
class WelcomeBackScreen;
class WelcomeBackTimerPanel;
class WelcomeBackView;

}  // namespace welcome

TypeList welcome::Classes() {
    return TypeList()
        .Add<WelcomeBackController, WelcomeBackEcsController, WelcomeBackOffers, WelcomeBackScreen>()
        .Add<WelcomeBackGameState, AfterWelcomeBackGameState>();
}

TypeList welcome::Components() {
    return TypeList().Add<WelcomeBackFX, WelcomeBackOfferView, WelcomeBackTimerPanel, WelcomeBackView>();
}
