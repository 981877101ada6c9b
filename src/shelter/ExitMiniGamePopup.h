#pragma once

#include "engine/core/Signal.h"
#include "engine/core/Turns.h"

namespace persistence {
struct GameDataStorage;
class SerializationService;
}  // namespace persistence

namespace states {
class ILevelExit;
}

namespace towns {
class CampaignService;
}

namespace shelter {

class ShelterController;
class ShelterRunner;
class ShelterView;

// Begins and ends the first night, and leads back to the farm.
class ExitMiniGamePopup final : public IInitialise {
public:
    ExitMiniGamePopup(Lifetime& scopeLife, ShelterView& view, ShelterController& shelter,
                      ShelterRunner& runner, const towns::CampaignService& campaign,
                      persistence::SerializationService& saves, persistence::GameDataStorage& storage,
                      states::ILevelExit& exit);

    void OnInitialise() override;

    void ShowExitMiniGameWindow();
    void CloseMiniGamePopup();
    void ExitMiniGame();

    Lifetime& life;

private:
    void BeginFirstNight();
    void ForcedExit();

    ShelterView& _view;
    ShelterController& _shelter;
    ShelterRunner& _runner;
    const towns::CampaignService& _campaign;
    persistence::SerializationService& _saves;
    persistence::GameDataStorage& _storage;
    states::ILevelExit& _exit;
    bool _isLeaving = false;
};

}  // namespace shelter
