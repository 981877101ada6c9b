#include "offers/Classes.h"

#include "engine/core/Type.h"

namespace offers {

class ActiveOffersFirstSystem;
class AdsHeliBonusView;
class CreateStarterPackOfferSystem;
class DailyBonusController;
class DailyBonusDays;
class DailyBonusGameState;
class DailyBonusItemView;
class DailyBonusReminder;
class DailyBonusView;
class DisableAvailableOffersAfterLastCallSystem;
class HeliBonusController;
class HeliBonusView;
class IncomeBoostGameState;
class IncomeBoostView;
class LevelOfferCreateTimerSystem;
class LevelOfferTimerLastCallSystem;
class MultiplierText;
class NoAdsOfferController;
class NoAdsProposalOfferView;
class OfferAvailableViewCleanUpSystem;
class OfferItemView;
class OfferRenderCleanUpSystem;
class OfferRenderSystem;
class OfferTimerDisplaySystem;
class OfferTimerUpdateSystem;
class OfferToFaceController;
class OfferTurns;
class OffersView;
class OneTimeOfferController;
class PackOfferUpdateAvailableSystem;
class PackOfferUpdateSystem;
class PackTiming;
class PersistentOfferMultipliersSystem;
class ShopOffersSortSystem;
class StarterPackCreateTimerSystem;
class StarterPackTimerLastCallSystem;

}  // namespace offers

TypeList offers::Classes() {
    return TypeList()
        .Add<DailyBonusController, DailyBonusDays, DailyBonusReminder, DailyBonusGameState,
             HeliBonusController, IncomeBoostGameState, NoAdsOfferController, OfferToFaceController,
             OneTimeOfferController, OfferTurns, PackTiming>()
        .Add<PackOfferUpdateSystem, PackOfferUpdateAvailableSystem, CreateStarterPackOfferSystem,
             PersistentOfferMultipliersSystem>()
        .Add<StarterPackCreateTimerSystem, StarterPackTimerLastCallSystem, LevelOfferCreateTimerSystem,
             LevelOfferTimerLastCallSystem, DisableAvailableOffersAfterLastCallSystem>()
        .Add<OfferRenderSystem, OfferRenderCleanUpSystem, OfferAvailableViewCleanUpSystem,
             ActiveOffersFirstSystem, ShopOffersSortSystem, OfferTimerDisplaySystem,
             OfferTimerUpdateSystem>();
}

TypeList offers::Components() {
    return TypeList()
        .Add<OffersView, OfferItemView, IncomeBoostView, MultiplierText, DailyBonusView, DailyBonusItemView,
             NoAdsProposalOfferView, HeliBonusView, AdsHeliBonusView>();
}
