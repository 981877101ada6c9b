#pragma once

class Preferences;

namespace events {

class CurrentEvent;

// An event introduces itself once to who may enter it and hasn't, unless he has opened its window himself.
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
