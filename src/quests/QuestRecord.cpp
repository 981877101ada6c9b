#include "quests/QuestRecord.h"

#include "definitions/Levels.h"
#include "definitions/Quests.h"
#include "definitions/ThematicEvents.h"
#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "events/CurrentEvent.h"
#include "foundation/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Queries.h"

#include <algorithm>

namespace quests {

using namespace world;

namespace {

constexpr QuestRecord::Progress wholeWay = {1, 1};  // shown at the highest rank

template<class List>
bool Holds(const GameWorld& game, int id) {
    const auto* list = game.Try<List>();
    return list && std::ranges::count(list->value, id) > 0;
}

template<class List>
void AddOnce(GameWorld& game, int id) {
    std::vector<int> ids = ValueOf<List>(game);
    foundation::AddOnce(ids, id);
    game.Replace<List>(std::move(ids));
}

template<class List>
void Remove(GameWorld& game, int id) {
    std::vector<int> ids = ValueOf<List>(game);
    std::erase(ids, id);
    game.Replace<List>(std::move(ids));
}

}  // namespace

const std::vector<definitions::Quest>& QuestRecord::QuestsOfTown() const {
    return _levels.Level()->globalQuests;
}

bool QuestRecord::IsCollected(int questId) const { return Holds<CompletedQuests>(_game, questId); }

bool QuestRecord::IsOver(int questId) const {
    return IsCollected(questId) || Holds<ExpiredQuests>(_game, questId);
}

QuestRecord::State QuestRecord::Now() const {
    return {ValueOf<CompletedQuests>(_game), ValueOf<CompletedTimerQuests>(_game), _event.Rank(),
            ValueOf<ThematicEventCompletedQuests>(_game), ValueOf<ThematicEventFinishedQuests>(_game)};
}

// A quest that was finished in time counts for the event, whenever it is collected. If the player hasn't
// collected it when they take the event's prizes, events/LateQuests counts it.
void QuestRecord::Finish(const definitions::Quest& quest) {
    if (IsInThematicEvent()) {
        AddOnce<ThematicEventFinishedQuests>(_game, quest.id);
    }
}

void QuestRecord::Collect(const definitions::Quest& quest) {
    _before = Now();
    if (quest.durationTime > 0) {
        AddOnce<CompletedTimerQuests>(_game, quest.id);
    }
    if (IsInEventTown() && Holds<ThematicEventFinishedQuests>(_game, quest.id)) {
        CountForRank();
        Remove<ThematicEventFinishedQuests>(_game, quest.id);
    }
    AddOnce<CompletedQuests>(_game, quest.id);
}

void QuestRecord::CountForRank() {
    AdvanceRank();
    Increase<ThematicEventCompletedQuests>(_game, 1);
}

void QuestRecord::PutBack() {
    const State before = *std::exchange(_before, {});
    _game.Replace<CompletedQuests>(before.completed);
    _game.Replace<CompletedTimerQuests>(before.timed);
    if (IsInEventTown()) {
        _game.Replace<ThematicEventsRank>(before.rank);
        _game.Replace<ThematicEventCompletedQuests>(before.eventQuests);
        _game.Replace<ThematicEventFinishedQuests>(before.finished);
    }
}

void QuestRecord::Expire(int questId) { AddOnce<ExpiredQuests>(_game, questId); }

void QuestRecord::Clear() { _game.Replace<CompletedQuests>(); }

bool QuestRecord::IsInEventTown() const {
    return _levels.LevelType() == definitions::LevelType::ThematicEvent;
}

bool QuestRecord::IsInThematicEvent() const {
    return _event.Is(ThematicEventStateType::Started) && IsInEventTown();
}

const std::string& QuestRecord::EventId() const { return _event.Get()->modelId; }

int QuestRecord::Rank() const { return _event.Rank().currentRank; }

void QuestRecord::AdvanceRank() {
    const ThematicEventsRank now = _event.Rank();
    const auto* next = _event.FindRank(now.currentRank + 1);
    if (next && now.rankQuestsCompletedCount + 1 >= next->questsCount) {
        _game.Replace<ThematicEventsRank>(0, next->rankId, true);
    } else {
        _game.Replace<ThematicEventsRank>(now.rankQuestsCompletedCount + 1, now.currentRank, now.needAlert);
    }
}

// Quests with a time limit are a bonus and don't count towards the next city.
int QuestRecord::CountCompleted() const {
    return static_cast<int>(std::ranges::count_if(
        ValueOf<CompletedQuests>(_game), [this](int id) { return !Holds<CompletedTimerQuests>(_game, id); }));
}

QuestRecord::Progress QuestRecord::GetProgress() const {
    if (!IsInEventTown()) {
        return {CountCompleted(), _levels.Level()->countCompletedQuestsToNextLevel};
    }
    const auto* next = _event.NextRank();
    return next ? Progress{_event.Rank().rankQuestsCompletedCount, next->questsCount} : wholeWay;
}

bool QuestRecord::IsAtHighestRank() const { return IsInEventTown() && _event.HasHighestRank(); }

bool QuestRecord::IsNextCityOpen() const {
    return CountCompleted() >= _levels.Level()->countCompletedQuestsToNextLevel;
}

}  // namespace quests

template<>
Type Describe<quests::QuestRecord>() {
    return Class<quests::QuestRecord>("Quests.QuestRecord")
        .Needs<world::GameWorld, economy::LevelsService, events::CurrentEvent>();
}
