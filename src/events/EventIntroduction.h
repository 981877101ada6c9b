#pragma once

class Preferences;

namespace events {

class CurrentEvent;

// Introduces an event once to players who may enter it and haven't, unless they already opened its window.
class EventIntroduction {
public:
    EventIntroduction(const CurrentEvent& event, Preferences& preferences)
        : _event(event), _preferences(preferences) {}

    bool IsDue() const;
    void WindowShown();

private:
    bool CanEnter() const;

    const CurrentEvent& _event;
    Preferences& _preferences;
};

}  // namespace events
