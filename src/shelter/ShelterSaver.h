#pragma once

#include "engine/core/Scope.h"

namespace economy {
class ICampaign;
}
namespace persistence {
struct GameDataStorage;
class SerializationService;
}  // namespace persistence

namespace shelter {

class IShelterAnalytics;
class RewardedVideo;
class ShelterRunner;
class WavesController;

// Restores the shelter when the player comes, starts it, and saves it regularly and whenever a video has
// brought something. The first night is neither restored nor saved.
class ShelterSaver final : public IInitialise, public ITick, public IDispose {
public:
    ShelterSaver(Lifetime& scopeLife, Scope& scope, persistence::SerializationService& saves,
                 persistence::GameDataStorage& storage, ShelterRunner& runner, const WavesController& waves,
                 const economy::ICampaign& campaign, RewardedVideo& video,
                 Maybe<IShelterAnalytics> analytics);

    void OnInitialise() override;
    void OnTick(float seconds) override;
    void OnApplicationPause(bool paused);
    void OnDispose() override;

    void Save();

    Lifetime& life;

private:
    void Load();
    void ReportFirstVisit();

    Scope& _scope;
    persistence::SerializationService& _saves;
    persistence::GameDataStorage& _storage;
    ShelterRunner& _runner;
    const WavesController& _waves;
    const economy::ICampaign& _campaign;
    RewardedVideo& _video;
    Maybe<IShelterAnalytics> _analytics;
    float _sinceSave = 0;
};

}  // namespace shelter
