#pragma once

#include <optional>
#include <string>

class Localisation;
struct DateTime;

namespace definitions {
struct ThematicEventsLeaderboardTierModel;
}
namespace world {
struct CurrentThematicEvent;
}

// Texts about an event that several windows show.
namespace events {

struct EventTimer {
    std::string text;   // "Starts in" or "Ends in"
    std::string value;  // "--:--" when that moment has passed
};

// None unless the event is announced or runs.
std::optional<EventTimer> TimerOf(const world::CurrentThematicEvent& event, DateTime now,
                                  const Localisation& texts);

std::string TimeToEnd(const world::CurrentThematicEvent& event, DateTime now, const Localisation& texts);

std::string TitleOf(const definitions::ThematicEventsLeaderboardTierModel& tier, const Localisation& texts);

}  // namespace events
