#pragma once

namespace definitions {
struct Quest;
}

namespace foundation {
class TimeCheatPrevention;
}

namespace world {
class GameWorld;
struct QuestTimer;
}  // namespace world

namespace quests {

// The clocks of quests with a time limit. They run from the moment at which a quest is first shown, also
// while the game is closed. A quest whose time ran out meanwhile is over before it is seen again:
// persistence/LocationGameSerializer.
class QuestTimers {
public:
    QuestTimers(world::GameWorld& game, const foundation::TimeCheatPrevention& trustedClock)
        : _game(game), _trustedClock(trustedClock) {}

    void Start(const definitions::Quest& quest);  // a timer that already runs goes on
    void Stop(int questId);

    float TimeLeft(const world::QuestTimer& timer) const;  // in seconds; below 0 it is over

private:
    world::GameWorld& _game;
    const foundation::TimeCheatPrevention& _trustedClock;
};

}  // namespace quests
