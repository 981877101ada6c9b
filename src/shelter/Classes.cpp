#include "shelter/Classes.h"

#include "engine/core/Type.h"

namespace shelter {

class ActiveOfferBonusView;
class BuyButtonView;
class CurrentWaveLabel;
class EconomyController;
class EconomyView;
class EnterMiniGameState;
class EnterMiniGameWindow;
class ExitMiniGamePopup;
class ExitMiniGameWindow;
class LevelProgressBarView;
class MiniGameButton;
class OfferViews;
class OfferViewsController;
class OfflineIncomePopup;
class OfflineIncomeScreen;
class OfflineRewardOfferPopup;
class RewardedVideo;
class ShelterController;
class ShelterMiniGameStateSerializer;
class ShelterOfferItemView;
class ShelterOfflineIncome;
class ShelterPresentationOverlayController;
class ShelterRunner;
class ShelterSaver;
class ShelterScreen;
class ShelterView;
class ShelterWorldView;
class ShopBuyModeView;
class Shots;
class SimpleOfferPopup;
class TimerForAnalytics;
class UnitAnimationsController;
class UnitUiView;
class UnitShopController;
class UnitsController;
class UnitsDamageView;
class UnitsUiView;
class WaveGroups;
class WaveHitPointsView;
class WaveIndexView;
class WaveIndicesView;
class WavesController;

}  // namespace shelter

// They start in this order: the record is restored, the absence is checked, and finally the loading screen
// goes away.
TypeList shelter::Classes() {
    return TypeList()
        .Add<UnitsController, WavesController, EconomyController, UnitShopController, RewardedVideo>()
        .Add<ShelterMiniGameStateSerializer, ShelterSaver, ShelterOfflineIncome, ShelterRunner>()
        .Add<OfferViewsController, ShelterController>();
}

TypeList shelter::ScreenClasses() {
    return TypeList()
        .Add<WaveGroups, Shots, UnitAnimationsController, ShelterScreen>()
        .Add<OfferViews, OfflineIncomeScreen, ExitMiniGamePopup>();
}

TypeList shelter::FarmClasses() {
    return TypeList().Add<EnterMiniGameState, MiniGameButton, TimerForAnalytics>();
}

TypeList shelter::Components() {
    return TypeList()
        .Add<ShelterView, ShelterWorldView>()
        .Add<EconomyView, ShopBuyModeView, UnitsDamageView>()
        .Add<CurrentWaveLabel, WaveHitPointsView, WaveIndexView, WaveIndicesView>()
        .Add<BuyButtonView, LevelProgressBarView, UnitUiView, UnitsUiView>()
        .Add<ActiveOfferBonusView, OfflineRewardOfferPopup, ShelterOfferItemView, SimpleOfferPopup>()
        .Add<EnterMiniGameWindow, ExitMiniGameWindow, OfflineIncomePopup,
             ShelterPresentationOverlayController>();
}
