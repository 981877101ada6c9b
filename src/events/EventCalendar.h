#pragma once

#include "engine/core/DateTime.h"

#include <optional>

namespace definitions {
struct ThematicEventModel;
}
namespace economy {
class ISaver;
}
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
enum class ThematicEventStateType;
}  // namespace world

namespace events {

// Chooses the current event by the dates in the data. There is one at a time: it is announced, it runs, and
// when it is over it stays until the player has been given its prizes. All of that is saved.
class EventCalendar {
public:
    EventCalendar(world::GameWorld& game, const shell::DefinitionsHolder& definitions, economy::ISaver& saver)
        : _game(game), _definitions(definitions), _saver(saver) {}

    // Called when a level begins. Says whether there is an event that the data still knows.
    bool Recall();

    void Update(DateTime now);
    bool IsOver(DateTime now) const;  // it has ended and waits for the player

    // Switches to the running event, or else announces the next, unless the present one is still needed.
    void LookForNext(DateTime now);

    // Removes the event and all that the player collected in it. Doesn't save.
    void Clear();

private:
    struct Run {
        const definitions::ThematicEventModel* event;
        DateTime start;
    };

    std::optional<Run> NextRun(DateTime now) const;
    bool IsNeeded() const;
    void Begin(const Run& run, world::ThematicEventStateType state);
    void Finish();
    void ClearProgress();

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    economy::ISaver& _saver;
};

}  // namespace events
