#include "shelter/OfferViewsController.h"

#include "definitions/Shelter.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "foundation/Picks.h"
#include "persistence/GameDataStorage.h"
#include "shell/DefinitionsHolder.h"
#include "shelter/AdBonuses.h"
#include "shelter/RewardedVideo.h"
#include "shelter/UnitsController.h"

namespace shelter {

OfferViewsController::OfferViewsController(Lifetime& scopeLife, const shell::DefinitionsHolder& definitions,
                                           const persistence::GameDataStorage& storage, IRandom& random,
                                           UnitsController& units, EconomyController& economy,
                                           RewardedVideo& video)
    : life(scopeLife),
      _definition(definitions.Get<definitions::ShelterMiniGameDef>()),
      _storage(storage),
      _random(random),
      _units(units),
      _economy(economy),
      _video(video) {}

void OfferViewsController::OnInitialise() {
    if (!_storage.miniGameRequirePresentation && _video.CanBeHad()) {
        GetNextOffer();
    }
}

void OfferViewsController::GetNextOffer() {
    const auto& offers = _definition.miniGameAdsOffersDef.adsOffers;
    _offer = CreateFromDef(*foundation::RandomItem(offers, _random), _units, _economy);
    Enter(Stage::Waiting, _offer->Definition().waitingOfferTime);
}

void OfferViewsController::PrepareNextOffer() {
    GetNextOffer();
    _secondsLeft = _definition.channelParameterDef.channelParameter.intervalToNextOfferAfterEvent;
}

void OfferViewsController::Enter(Stage stage, float seconds) {
    _stage = stage;
    _secondsLeft = seconds;
    stageChanged.Raise();
}

void OfferViewsController::OnTick(float seconds) {
    _secondsLeft -= seconds;
    if (_stage == Stage::Waiting && _offer && _secondsLeft < 0) {
        Enter(Stage::Icon, _offer->Definition().offerDurationSec);
    } else if (_stage == Stage::Icon && _secondsLeft < 0) {
        GetNextOffer();
    } else if (_stage == Stage::Bonus && !_units.HasDamageMultiplication()) {
        PrepareNextOffer();
    }
}

float OfferViewsController::IconTimeLeft() const {
    return _secondsLeft / _offer->Definition().offerDurationSec;
}

void OfferViewsController::ShowOfferPopup() {
    if (_stage == Stage::Icon) {
        Enter(Stage::Window);
    }
}

void OfferViewsController::CloseOfferPopup() {
    if (_stage == Stage::Window) {
        PrepareNextOffer();
    }
}

// The window may have been closed during the video, or another one may have been watched to its end.
Promise<> OfferViewsController::ShowAd() {
    const std::shared_ptr<IAdBonus> offer = _offer;
    const bool isEarned = co_await _video.Watch(offer->Definition().placementId);
    if (isEarned && offer == _offer && _stage == Stage::Window) {
        PayReward();
    }
}

void OfferViewsController::PayReward() {
    _offer->ApplyReward();
    if (_offer->RequiresActiveOfferView()) {
        Enter(Stage::Bonus);
    } else {
        PrepareNextOffer();
    }
}

}  // namespace shelter

template<>
Type Describe<shelter::OfferViewsController>() {
    using namespace shelter;
    return Class<OfferViewsController>("Shelter.OfferViewsController")
        .Needs<Lifetime, shell::DefinitionsHolder, persistence::GameDataStorage, IRandom, UnitsController,
               EconomyController, RewardedVideo>();
}
