#pragma once

namespace persistence {
class SerializationService;
}
namespace world {
class GameWorld;
}

namespace events {

class EventCalendar;

class EventEnding {
public:
    EventEnding(world::GameWorld& game, EventCalendar& calendar, persistence::SerializationService& saves)
        : _game(game), _calendar(calendar), _saves(saves) {}

    // Makes room for the next event and removes the town of this one, in one write. It has to be over; its
    // rewards are somebody else's matter.
    void CompleteThematicEvent();

private:
    world::GameWorld& _game;
    EventCalendar& _calendar;
    persistence::SerializationService& _saves;
};

}  // namespace events
