#include "events/EventTexts.h"

#include "definitions/ThematicEvents.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "foundation/TimeFormat.h"
#include "world/Player.h"

namespace events {

namespace {

std::string TimeTo(DateTime moment, DateTime now, const Localisation& texts) {
    return moment < now ? "--:--" : foundation::SecondsToLocalizedTime((moment - now).TotalSeconds(), texts);
}

}  // namespace

std::string TimeToEnd(const world::CurrentThematicEvent& event, DateTime now, const Localisation& texts) {
    return TimeTo(event.startDate + event.duration, now, texts);
}

std::optional<EventTimer> TimerOf(const world::CurrentThematicEvent& event, DateTime now,
                                  const Localisation& texts) {
    switch (event.state) {
        case world::ThematicEventStateType::Available:
            return EventTimer{texts.Translate("Events/MV/Common/Timer/Start"),
                              TimeTo(event.startDate, now, texts)};
        case world::ThematicEventStateType::Started:
            return EventTimer{texts.Translate("Events/MV/Common/Timer/End"), TimeToEnd(event, now, texts)};
        default:
            return std::nullopt;
    }
}

std::string TitleOf(const definitions::ThematicEventsLeaderboardTierModel& tier, const Localisation& texts) {
    return texts.Translate(tier.titleTerm, {ToText(tier.tierPercentMax)});
}

}  // namespace events
