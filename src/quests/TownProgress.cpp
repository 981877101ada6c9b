#include "quests/TownProgress.h"

#include "definitions/Levels.h"
#include "economy/ICampaign.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "quests/EndOfCampaign.h"
#include "quests/QuestBoard.h"
#include "quests/QuestRecord.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"

namespace quests {

void TownProgress::Show() {
    const auto [completed, required] = _record.GetProgress();
    _board.ShowProgress(completed, required);
    if (_record.IsAtHighestRank()) {
        _board.ShowEndOfWay("Events/MV/Ranks/Highest");
    }
}

// An event's town leads to no other, not even when the event is over.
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
            _end.Celebrate();
        }
    }
}

// There is nothing after the last city yet.
bool TownProgress::LeadsOn() const {
    return _levels.LevelType() != definitions::LevelType::Campaign ||
           _campaign.CampaignLevelIndex() + 1 < static_cast<int>(_campaign.CampaignLevels().size());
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
        .Needs<Lifetime, quests::QuestRecord, quests::QuestBoard, quests::EndOfCampaign, world::GameWorld,
               economy::LevelsService, economy::ICampaign, Clock>();
}
