#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/core/Turns.h"

#include <memory>

class IRandom;

namespace definitions {
struct ShelterMiniGameDef;
}
namespace persistence {
struct GameDataStorage;
}
namespace shell {
class DefinitionsHolder;
}

namespace shelter {

class EconomyController;
class IAdBonus;
class RewardedVideo;
class UnitsController;

// Offers one bonus after another for a video. The screen shows the current offer's stage.
class OfferViewsController final : public IInitialise, public ITick {
public:
    enum class Stage {
        Waiting,
        Icon,    // goes away after a while unless the player touches it
        Window,  // says what the player would get; no time passes
        Bonus,   // the player has it, and it still lasts
    };

    OfferViewsController(Lifetime& scopeLife, const shell::DefinitionsHolder& definitions,
                         const persistence::GameDataStorage& storage, IRandom& random, UnitsController& units,
                         EconomyController& economy, RewardedVideo& video);

    void OnInitialise() override;
    void OnTick(float seconds) override;

    Stage CurrentStage() const { return _stage; }
    const IAdBonus& CurrentOffer() const { return *_offer; }  // not while waiting
    float IconTimeLeft() const;                               // 1 when it has just appeared

    void ShowOfferPopup();   // the icon was touched
    void CloseOfferPopup();  // without a reward
    Promise<> ShowAd();

    Signal<> stageChanged;

    Lifetime& life;

private:
    void GetNextOffer();
    void PrepareNextOffer();  // after one that the player has looked at
    void PayReward();
    void Enter(Stage stage, float seconds = 0);

    const definitions::ShelterMiniGameDef& _definition;
    const persistence::GameDataStorage& _storage;
    IRandom& _random;
    UnitsController& _units;
    EconomyController& _economy;
    RewardedVideo& _video;

    std::shared_ptr<IAdBonus> _offer;  // null when there are none: in the first night and without videos
    Stage _stage = Stage::Waiting;
    float _secondsLeft = 0;  // of this stage
};

}  // namespace shelter
