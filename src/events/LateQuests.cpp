#include "events/LateQuests.h"

#include "definitions/Levels.h"
#include "engine/core/Needs.h"
#include "events/CurrentEvent.h"
#include "events/ThematicEventsLeaderboardController.h"
#include "quests/QuestRecord.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>

namespace events {

using world::ThematicEventFinishedQuests;
using world::ThematicEventScore;

void LateQuests::Collect() {
    const definitions::LevelModel* town = _leaderboard.TownOf(_event.Get()->levelId);
    if (!town) {
        return;
    }
    for (const int id : world::ValueOf<ThematicEventFinishedQuests>(_game)) {
        const auto quest = std::ranges::find(town->globalQuests, id, &definitions::Quest::id);
        if (quest != town->globalQuests.end()) {
            _record.CountForRank();
            world::Increase<ThematicEventScore>(_game, _leaderboard.SumEventScoreByQuests({&*quest, 1}));
        }
    }
    _game.Replace<ThematicEventFinishedQuests>();
}

}  // namespace events

template<>
Type Describe<events::LateQuests>() {
    using namespace events;
    return Class<LateQuests>("Events.LateQuests")
        .Needs<world::GameWorld, CurrentEvent, ThematicEventsLeaderboardController, quests::QuestRecord>();
}
