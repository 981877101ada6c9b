#pragma once

#include "engine/core/Phase.h"
#include "quests/ILevelQuests.h"
#include "shell/ViewContainer.h"

#include <array>
#include <string_view>
#include <vector>

class Views;

namespace definitions {
struct IReward;
}

namespace ui {
class GatherFxController;
}

namespace quests {

class LevelQuest;
class QuestEntrance;
class QuestPanelView;
class QuestPictures;
class QuestView;

// The places on the panel, and the quests that stand there. Their cards follow their progress.
class QuestBoard {
public:
    static constexpr std::size_t size = ILevelQuests::placesOnPanel;

    QuestBoard(Lifetime& life, shell::ViewContainer<QuestPanelView> panel, const QuestPictures& pictures,
               QuestEntrance& entrance, ui::GatherFxController& fx, Views& views)
        : _life(life), _panel(panel), _pictures(pictures), _entrance(entrance), _fx(fx), _views(views) {}

    void Open();  // with nothing on it

    std::vector<LevelQuest*> Quests() const;  // from the left
    LevelQuest* Find(int questId) const;      // null if it isn't on the panel

    void Put(LevelQuest& quest);
    // Whether the reward is seen flying to its counter and so needs no notice, like money. Manager cards fly,
    // too, but new managers are introduced in a window.
    static bool FliesToCounter(const definitions::IReward* reward);
    void Collect(const LevelQuest& quest);
    void TakeAway(const LevelQuest& quest);  // whose reward is shown elsewhere
    void Expire(const LevelQuest& quest);
    void HideEmptyPlaces();

    void SetTimer(int questId, float seconds);
    void ShowProgress(int completed, int required);
    void ShowNextCity(bool canGoToNextCity, bool isBonusLevel);
    void ShowEndOfWay(std::string_view term);  // on the bar, when nothing is left to reach
    void ShowAllDone(bool areAllDone);         // in the place of the quests

private:
    struct Place {
        LevelQuest* quest = nullptr;
        Phase stay;
    };

    Place* PlaceOf(const LevelQuest* quest);
    QuestView& CardOf(const Place& place) const;
    void Free(const LevelQuest& quest, bool isExpired);

    Lifetime& _life;
    shell::ViewContainer<QuestPanelView> _panel;
    const QuestPictures& _pictures;
    QuestEntrance& _entrance;
    ui::GatherFxController& _fx;
    Views& _views;
    std::array<Place, size> _places;
};

}  // namespace quests
