#pragma once

namespace quests {
class QuestRecord;
}
namespace world {
class GameWorld;
}

namespace events {

class CurrentEvent;
class ThematicEventsLeaderboardController;

// The quests that the player has finished in an event's town but never claimed. They still count for the rank
// and the points, wherever the player is when the event is over.
class LateQuests {
public:
    LateQuests(world::GameWorld& game, const CurrentEvent& event,
               const ThematicEventsLeaderboardController& leaderboard, quests::QuestRecord& record)
        : _game(game), _event(event), _leaderboard(leaderboard), _record(record) {}

    void Collect();

private:
    world::GameWorld& _game;
    const CurrentEvent& _event;
    const ThematicEventsLeaderboardController& _leaderboard;
    quests::QuestRecord& _record;
};

}  // namespace events
