#include "events/EventCalendar.h"

#include "definitions/ThematicEvents.h"
#include "economy/ISaver.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

namespace events {

using namespace world;
using definitions::ThematicEventModel;
using State = ThematicEventStateType;

namespace {

// An event that begins more than a day from now has ended, too: the clock must have been wrong when it was
// started. The player then gets what they earned, and today's events come.
bool HasEnded(const CurrentThematicEvent& event, DateTime now) {
    return now >= event.startDate + event.duration ||
           event.startDate - now > Duration::Seconds(Duration::secondsInDay);
}

}  // namespace

bool EventCalendar::Recall() {
    const auto* current = _game.Try<CurrentThematicEvent>();
    if (!current || current->modelId.empty()) {
        return false;
    }
    const auto* event = _definitions.Find(&ThematicEventModel::id, current->modelId);
    if (!event) {
        LogWarning("[ThematicEventTriggerSystem] already started event not found in configs " +
                   current->modelId);
        return false;
    }
    _game.Replace<RequiredLevelThematicEvent>(event->requiredLevel);
    return true;
}

bool EventCalendar::IsOver(DateTime now) const {
    const auto* current = _game.Try<CurrentThematicEvent>();
    return current && current->state == State::Finished && HasEnded(*current, now);
}

void EventCalendar::Update(DateTime now) {
    const auto* current = _game.Try<CurrentThematicEvent>();
    if (current && current->state == State::Started && HasEnded(*current, now)) {
        Finish();
    } else if (!current || current->state != State::Available || now >= current->startDate) {
        LookForNext(now);
    }
}

void EventCalendar::Finish() {
    CurrentThematicEvent event = _game.Get<CurrentThematicEvent>();
    LogInfo("[ThematicEventTriggerSystem] event " + event.modelId + " was finished");
    event.state = State::Finished;
    _game.Replace<CurrentThematicEvent>(std::move(event));
    _saver.Save(false);
}

// A finished event keeps its place, even if by the corrected clock it would still be running.
bool EventCalendar::IsNeeded() const {
    const auto* current = _game.Try<CurrentThematicEvent>();
    if (!current || current->state != State::Finished) {
        return current && current->state == State::Started;
    }
    const auto* required = _game.Try<RequiredLevelThematicEvent>();
    return required && ValueOf<LevelId>(_game) >= required->value;
}

void EventCalendar::LookForNext(DateTime now) {
    if (IsNeeded()) {
        return;
    }
    const std::optional<Run> next = NextRun(now);
    if (!next) {
        _game.Replace<CurrentThematicEvent>();
        return;
    }
    _game.Replace<RequiredLevelThematicEvent>(next->event->requiredLevel);
    const auto* current = _game.Try<CurrentThematicEvent>();
    if (next->start <= now) {
        Begin(*next, State::Started);
    } else if (!current || current->state != State::Available || current->startDate != next->start) {
        Begin(*next, State::Available);
    }
}

// The earliest event that isn't over: if several are running, the one that began first.
std::optional<EventCalendar::Run> EventCalendar::NextRun(DateTime now) const {
    std::optional<Run> next;
    for (const ThematicEventModel& event : _definitions.All<ThematicEventModel>()) {
        for (const DateTime start : event.startDates) {
            if (start + event.duration >= now && (!next || start < next->start)) {
                next = Run{&event, start};
            }
        }
    }
    return next;
}

void EventCalendar::Begin(const Run& run, State state) {
    ClearProgress();
    _game.Replace<CurrentThematicEvent>(state, run.event->id, run.event->levelId, run.start,
                                        run.event->duration, false);
    LogInfo("[ThematicEventTriggerSystem] event " + run.event->id +
            (state == State::Started ? " has been started" : " will start at " + run.start.ToText()));
    _saver.Save(false);
}

void EventCalendar::Clear() {
    ClearProgress();
    _game.Replace<CurrentThematicEvent>();
}

// The points, the rank and the pies left over from an event are lost: the next one begins at 0.
void EventCalendar::ClearProgress() {
    _game.Replace<ThematicEventScore>(BigInt());
    _game.Replace<ThematicEventsRank>(0, 0, false);
    _game.Replace<ThematicEventPieCurrency>(0.0);
    _game.Replace<ThematicEventCompletedQuests>(0);
    _game.Replace<ThematicEventFinishedQuests>();
}

}  // namespace events

template<>
Type Describe<events::EventCalendar>() {
    return Class<events::EventCalendar>("Events.EventCalendar")
        .Needs<world::GameWorld, shell::DefinitionsHolder, economy::ISaver>();
}
