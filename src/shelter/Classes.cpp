#include "shelter/Classes.h"

#include "engine/core/Type.h"

namespace shelter {

class EconomyController;
class OfferViewsController;
class RewardedVideo;
class ShelterController;
class ShelterMiniGameStateSerializer;
class ShelterOfflineIncome;
class ShelterRunner;
class ShelterSaver;
class UnitShopController;
class UnitsController;
class WavesController;

}  // namespace shelter

// They start in this order: the record is restored, the absence looked at, and at last the loading screen
// goes.
TypeList shelter::Classes() {
    return TypeList()
        .Add<UnitsController, WavesController, EconomyController, UnitShopController, RewardedVideo>()
        .Add<ShelterMiniGameStateSerializer, ShelterSaver, ShelterOfflineIncome, ShelterRunner>()
        .Add<OfferViewsController, ShelterController>();
}
