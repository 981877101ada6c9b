#pragma once

namespace persistence {
class SerializationService;
}
namespace world {
class GameWorld;
}

namespace events {

class CurrentEvent;
class EventCalendar;
class EventPrizes;
struct EventNews;

// Clears up after an event that is over.
class EventRemoval {
public:
    EventRemoval(const world::GameWorld& game, const CurrentEvent& event, const EventPrizes& prizes,
                 EventNews& news, EventCalendar& calendar, persistence::SerializationService& saves)
        : _game(game), _event(event), _prizes(prizes), _news(news), _calendar(calendar), _saves(saves) {}

    // Makes room for the next event and removes this one's town, in one write. EventReturn gives the prizes.
    void CompleteThematicEvent();

private:
    void TellStatistics() const;

    const world::GameWorld& _game;
    const CurrentEvent& _event;
    const EventPrizes& _prizes;
    EventNews& _news;
    EventCalendar& _calendar;
    persistence::SerializationService& _saves;
};

}  // namespace events
