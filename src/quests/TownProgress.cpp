#include "quests/TownProgress.h"

#include "definitions/Levels.h"
#include "economy/ICampaign.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "notices/RewardNoticeController.h"
#include "quests/QuestBoard.h"
#include "quests/QuestRecord.h"
#include "towns/CityRewards.h"
#include "ui/IScreens.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"

namespace quests {

void TownProgress::Show() {
    const auto [completed, required] = _record.GetProgress();
    _board.ShowProgress(completed, required);
}

// The town of an event leads to no other, also when the event is over.
void TownProgress::UpdateNextCityAvailability() {
    if (_levels.LevelType() == definitions::LevelType::ThematicEvent) {
        return;
    }
    const bool canGo = _record.IsNextCityOpen();
    if (canGo != _game.Has<world::AvailableGoToNextCity>()) {
        _game.Set<world::AvailableGoToNextCity>(canGo);
        if (LeadsOn()) {
            ShowNextCity();
        } else if (canGo) {
            CelebrateLastCity();
        }
    }
}

// Behind the last city there is nothing yet.
bool TownProgress::LeadsOn() const {
    return _levels.LevelType() != definitions::LevelType::Campaign ||
           _campaign.CampaignLevelIndex() + 1 < static_cast<int>(_campaign.CampaignLevels().size());
}

// Whoever comes back later only reads it on the bar, and gets what he hasn't got yet.
Promise<> TownProgress::CelebrateLastCity() {
    _board.ShowEndOfCampaign();
    if (_levels.LevelLoadCompleted()) {
        _notices.AddToQueue(economy::CustomNoticeModel{
            .imageName = _levels.Level()->cityMapIcon,
            .title = _texts.Translate("Window/ChestRewards/Congratulations"),
            .name = _texts.Translate("Notice/CampaignCompleted"),
        });
    }
    co_await _screens.FarmShown();
    co_await _notices.DequeAll();
    co_await _rewards.Give();
}

Promise<> TownProgress::ShowNextCity() {
    constexpr double afterCollecting = .5;  // the bar gains its last piece first
    if (_levels.LevelLoadCompleted()) {
        co_await _clock.Game(afterCollecting);
    }
    _board.ShowNextCity(_game.Has<world::AvailableGoToNextCity>(),
                        _levels.LevelType() == definitions::LevelType::Bonus);
}

}  // namespace quests

template<>
Type Describe<quests::TownProgress>() {
    return Class<quests::TownProgress>("Quests.TownProgress")
        .Needs<Lifetime, quests::QuestRecord, quests::QuestBoard, world::GameWorld, economy::LevelsService,
               economy::ICampaign, notices::RewardNoticeController, ui::IScreens, towns::CityRewards,
               Localisation, Clock>();
}
