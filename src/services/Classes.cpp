#include "services/Classes.h"

#include "engine/core/Type.h"

namespace services {

class EditorAdsController;
class EditorAdsView;
class EditorInterstitialAdsController;
class InterstitialAdsController;
class MarluneAdsController;
class MarluneInterstitialAdsController;
class MediationAdsController;
class MuteSoundOnAds;
class QuestionView;
class SystemQuestions;

}  // namespace services

TypeList services::Classes() {
    return TypeList()
        .Add<SystemQuestions, EditorAdsView>()
        .Add<MediationAdsController, MarluneAdsController, EditorAdsController>()
        .Add<InterstitialAdsController, MarluneInterstitialAdsController, EditorInterstitialAdsController>()
        .Add<MuteSoundOnAds>();
}

TypeList services::Components() { return TypeList().Add<QuestionView>(); }
