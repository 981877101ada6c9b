#include "quests/QuestBoard.h"

#include "definitions/Quests.h"
#include "definitions/RewardLooks.h"
#include "engine/core/FindIn.h"
#include "quests/LevelQuest.h"
#include "quests/QuestEntrance.h"
#include "quests/QuestPanelView.h"
#include "quests/QuestPictures.h"
#include "quests/QuestView.h"
#include "ui/GatherFxController.h"

#include <algorithm>

namespace quests {

using namespace definitions;

namespace {

constexpr double mostPieces = 12;  // coins, gems or cards that fly from a finished quest

}  // namespace

void QuestBoard::Open() {
    _panel->nextTownClicked.Subscribe(_life, [this] { _entrance.OpenNextTown(); });
    HideEmptyPlaces();
}

std::vector<LevelQuest*> QuestBoard::Quests() const {
    std::vector<LevelQuest*> quests;
    for (const Place& place : _places) {
        if (place.quest) {
            quests.push_back(place.quest);
        }
    }
    return quests;
}

LevelQuest* QuestBoard::Find(int questId) const {
    for (const Place& place : _places) {
        if (place.quest && place.quest->Model().id == questId) {
            return place.quest;
        }
    }
    return nullptr;
}

QuestBoard::Place* QuestBoard::PlaceOf(const LevelQuest* quest) {
    return FindIn(_places, quest, &Place::quest);
}

QuestView& QuestBoard::CardOf(const Place& place) const {
    return *_panel->QuestViews()[static_cast<std::size_t>(&place - _places.data())];
}

void QuestBoard::Put(LevelQuest& quest) {
    Place* place = PlaceOf(nullptr);
    Expect(place, "A quest comes when a place on the panel is free.");
    place->quest = &quest;
    Lifetime& stay = place->stay.Begin(_life);

    QuestView& card = CardOf(*place);
    card.Reset();
    card.SetSmallIcon(_pictures.IconOf(quest.Model()));
    card.SetRewardIcon(_pictures.RewardOf(quest.Model()));
    card.SetLocalizedQuest([&quest] { return quest.Title(); });
    card.SetProgress(quest.Progress());
    card.SetEventScore(_pictures.EventScoreOf(quest.Model()));
    if (quest.IsCompleted()) {
        card.SetCompletedState();
    }
    card.Arrive();

    quest.progressed.Subscribe(stay, [&card](const QuestProgress& progress) { card.SetProgress(progress); });
    quest.completed.Subscribe(stay, [&card] { card.SetCompletedState(); });
    card.clicked.Subscribe(stay, [this, &quest] { _entrance.Open(quest); });
}

bool QuestBoard::FliesToCounter(const IReward* reward) {
    return reward && LookOf(*reward).hasPlainCard && LookOf(*reward).counter != Counter::None;
}

void QuestBoard::Collect(const LevelQuest& quest) {
    const Place* place = PlaceOf(&quest);
    if (const IReward* reward = quest.Model().reward.get(); place && reward && AmountOf(*reward) > 0) {
        const int pieces = static_cast<int>(std::min(AmountOf(*reward), mostPieces));
        _fx.PlayCurrencyGatherFx(LookOf(*reward).counter, CardOf(*place).Owner(), pieces);
    }
    Free(quest, false);
}

void QuestBoard::TakeAway(const LevelQuest& quest) { Free(quest, false); }
void QuestBoard::Expire(const LevelQuest& quest) { Free(quest, true); }

void QuestBoard::Free(const LevelQuest& quest, bool isExpired) {
    Place* place = PlaceOf(&quest);
    if (!place) {
        return;
    }
    place->quest = nullptr;
    place->stay.End();
    CardOf(*place).Leave(isExpired);
}

void QuestBoard::HideEmptyPlaces() {
    for (const Place& place : _places) {
        if (!place.quest) {
            CardOf(place).Vacate();
        }
    }
}

void QuestBoard::SetTimer(int questId, float seconds) {
    if (const Place* place = PlaceOf(Find(questId)); place && place->quest) {
        CardOf(*place).SetTimer(seconds);
    }
}

void QuestBoard::ShowProgress(int completed, int required) {
    _panel->SetCompletedQuestsCount(completed, required);
    _panel->SetDividers(required, _views);
}

void QuestBoard::ShowNextCity(bool canGoToNextCity, bool isBonusLevel) {
    _panel->SetNextCityAvailable(canGoToNextCity, isBonusLevel);
}

void QuestBoard::ShowEndOfWay(std::string_view term) { _panel->SetEndOfWay(term); }
void QuestBoard::ShowAllDone(bool areAllDone) { _panel->SetAllDone(areAllDone); }

}  // namespace quests

template<>
Type Describe<quests::QuestBoard>() {
    return Class<quests::QuestBoard>("Quests.QuestBoard")
        .Needs<Lifetime, shell::ViewContainer<quests::QuestPanelView>, quests::QuestPictures,
               quests::QuestEntrance, ui::GatherFxController, Views>();
}
