#include "shelter/ShelterSaver.h"

#include "economy/ICampaign.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "persistence/GameDataStorage.h"
#include "persistence/SerializationService.h"
#include "persistence/ShelterMiniGameState.h"
#include "shelter/IShelterAnalytics.h"
#include "shelter/RewardedVideo.h"
#include "shelter/ShelterController.h"
#include "shelter/ShelterRunner.h"
#include "shelter/WavesController.h"

namespace shelter {

using persistence::Operation;
using persistence::SerializationTag;
using persistence::ShelterMiniGameState;

namespace {

constexpr float secondsBetweenSaves = 10;  // how often the shelter is saved

}  // namespace

class ShelterMiniGameStateSerializer final
    : public persistence::ProfileSegmentSerializer<ShelterMiniGameState> {
public:
    explicit ShelterMiniGameStateSerializer(ShelterController& shelter) : _shelter(shelter) {}
    persistence::SerializationScope Scope() const override {
        return persistence::SerializationScope::MiniGame;
    }

private:
    std::shared_ptr<ShelterMiniGameState> DoSerialize() override { return _shelter.GetState(); }
    void DoDeserialize(const std::shared_ptr<ShelterMiniGameState>& data) override {
        _shelter.SetState(*data);
    }

    ShelterController& _shelter;
};

ShelterSaver::ShelterSaver(Lifetime& scopeLife, Scope& scope, persistence::SerializationService& saves,
                           persistence::GameDataStorage& storage, ShelterRunner& runner,
                           const WavesController& waves, const economy::ICampaign& campaign,
                           RewardedVideo& video, Maybe<IShelterAnalytics> analytics)
    : life(scopeLife),
      _scope(scope),
      _saves(saves),
      _storage(storage),
      _runner(runner),
      _waves(waves),
      _campaign(campaign),
      _video(video),
      _analytics(analytics) {}

// The record must not be overwritten before it has been read.
void ShelterSaver::OnInitialise() {
    _saves.EnableTag(SerializationTag::MiniGame, Operation::Write, false);
    _saves.Resolve(_scope);
    _video.earned.Subscribe(life, [this] { _sinceSave = secondsBetweenSaves; });
    if (!_storage.miniGameRequirePresentation) {
        Load();
    }
}

void ShelterSaver::Load() {
    _saves.EnableTag(SerializationTag::MiniGame, Operation::Read, true);
    _saves.Deserialize();
    _saves.EnableTag(SerializationTag::MiniGame, Operation::Write, true);
    ReportFirstVisit();
    _runner.isRunning = true;
}

void ShelterSaver::ReportFirstVisit() {
    if (std::exchange(_storage.isFirstMiniGameVisit, false) && _analytics) {
        _analytics->MiniGameTracking(
            std::to_string(_campaign.CampaignLevelIndex()), ToText(_storage.totalSecondsSpentInMiniGame),
            std::to_string(_waves.Index()), ToText(_storage.totalSecondsSpentInMainGame));
    }
}

void ShelterSaver::OnTick(float seconds) {
    _sinceSave += seconds;
    if (_sinceSave >= secondsBetweenSaves) {
        _sinceSave = 0;
        Save();
    }
}

void ShelterSaver::OnApplicationPause(bool paused) {
    if (paused) {
        Save();
    }
}

void ShelterSaver::Save() {
    if (_storage.miniGameRequirePresentation) {
        return;
    }
    if (_saves.MiniGameToLoad().empty()) {
        LogWarning(
            "Trying to save when MiniGame Id is not set - after leave from mini game started, or when mini "
            "game loading not ended!");
        return;
    }
    _saves.Serialize(true);
}

void ShelterSaver::OnDispose() { _saves.EnableTag(SerializationTag::MiniGame, Operation::All, false); }

}  // namespace shelter

template<>
Type Describe<shelter::ShelterMiniGameStateSerializer>() {
    return Class<shelter::ShelterMiniGameStateSerializer>("Shelter.ShelterMiniGameStateSerializer")
        .Needs<shelter::ShelterController>();
}
template<>
Type Describe<shelter::ShelterSaver>() {
    using namespace shelter;
    return Class<ShelterSaver>("Shelter.ShelterSaver")
        .Needs<Lifetime, Scope, persistence::SerializationService, persistence::GameDataStorage,
               ShelterRunner, WavesController, economy::ICampaign, RewardedVideo, Maybe<IShelterAnalytics>>();
}
