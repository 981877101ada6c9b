#include "events/EventIntroduction.h"

#include "engine/core/Needs.h"
#include "engine/device/Preferences.h"
#include "events/CurrentEvent.h"
#include "world/Player.h"

namespace events {

namespace {

constexpr std::string_view introduced = "IntroducedThematicEvent";

std::string NameOf(const world::CurrentThematicEvent& event) {
    return event.modelId + " " + event.startDate.ToText();
}

}  // namespace

bool EventIntroduction::CanEnter() const {
    return _event.OpensInTown() == 0 && _event.Is(world::ThematicEventStateType::Started);
}

bool EventIntroduction::IsDue() const {
    return CanEnter() && !_event.Get()->isVisited && _preferences.Text(introduced) != NameOf(*_event.Get());
}

// Players who opened the window before the event began still hear that it has begun.
void EventIntroduction::WindowShown() {
    if (CanEnter()) {
        _preferences.Set(introduced, NameOf(*_event.Get()));
    }
}

}  // namespace events

template<>
Type Describe<events::EventIntroduction>() {
    using namespace events;
    return Class<EventIntroduction>("Events.EventIntroduction").Needs<CurrentEvent, Preferences>();
}
