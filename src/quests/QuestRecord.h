#pragma once

#include "world/Player.h"

#include <optional>
#include <string>
#include <vector>

namespace definitions {
struct Quest;
}

namespace economy {
class LevelsService;
}

namespace events {
class CurrentEvent;
}

namespace world {
class GameWorld;
}

namespace quests {

// The quests of the town, which of them are over, and what they lead to: the next city, or in the town of an
// event the next rank. All of that is saved.
class QuestRecord {
public:
    QuestRecord(world::GameWorld& game, const economy::LevelsService& levels,
                const events::CurrentEvent& event)
        : _game(game), _levels(levels), _event(event) {}

    const std::vector<definitions::Quest>& QuestsOfTown() const;
    bool IsCollected(int questId) const;
    bool IsOver(int questId) const;  // collected, or its time ran out

    void Finish(const definitions::Quest& quest);  // its reward waits
    void Collect(const definitions::Quest& quest);
    void PutBack();  // restores the state before the last quest was collected
    void Expire(int questId);
    void Clear();

    struct Progress {
        int completed;
        int required;
    };
    Progress GetProgress() const;
    bool IsNextCityOpen() const;
    bool IsAtHighestRank() const;  // of the event whose town the player is in

    void CountForRank();  // one more quest

    bool IsInThematicEvent() const;
    const std::string& EventId() const;  // only in a thematic event
    int Rank() const;

private:
    struct State {
        std::vector<int> completed;
        std::vector<int> timed;
        world::ThematicEventsRank rank;
        int eventQuests;
        std::vector<int> finished;
    };

    State Now() const;
    bool IsInEventTown() const;  // also when the event is over
    int CountCompleted() const;
    void AdvanceRank();

    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const events::CurrentEvent& _event;
    std::optional<State> _before;
};

}  // namespace quests
