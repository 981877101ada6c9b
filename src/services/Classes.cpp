#include "services/Classes.h"

#include "engine/core/Type.h"

namespace services {

class ComeBackNotificationController;
class EditorAdsController;
class EditorAdsView;
class EditorInterstitialAdsController;
class FreeChestNotificationController;
class InterstitialAdsController;
class MarluneAdsController;
class MarluneInterstitialAdsController;
class MediationAdsController;
class MuteSoundOnAds;
class ProjectNotificationsService;
class QuestionView;
class RateUsController;
class RateUsService;
class SystemQuestions;
class WelcomeBackNotificationController;
class WexaSegmentation;

}  // namespace services

TypeList services::Classes() {
    return TypeList()
        .Add<SystemQuestions, EditorAdsView>()
        .Add<MediationAdsController, MarluneAdsController, EditorAdsController>()
        .Add<InterstitialAdsController, MarluneInterstitialAdsController, EditorInterstitialAdsController>()
        .Add<MuteSoundOnAds, WexaSegmentation>()
        .Add<ProjectNotificationsService, ComeBackNotificationController, FreeChestNotificationController,
             WelcomeBackNotificationController>()
        .Add<RateUsService, RateUsController>();
}

TypeList services::Components() { return TypeList().Add<QuestionView>(); }
