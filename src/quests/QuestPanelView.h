#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>
#include <vector>

class Animator;
class Button;
class Label;
class Views;

namespace quests {

class QuestView;

// The quests below the counters, and how far they have brought the player on the way to the next city.
class QuestPanelView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    const std::vector<Ref<QuestView>>& QuestViews() const { return _questViews; }

    void SetCompletedQuestsCount(int completedQuests, int requiredCompletedQuests);
    void SetDividers(int count, Views& views);
    // The button to the next town appears and glows.
    void SetNextCityAvailable(bool canGoToNextCity, bool isBonusLevel);
    void SetEndOfWay(std::string_view term);  // there is no next city or rank, and the bar says so
    void SetAllDone(bool areAllDone);         // no quest is left

    Signal<> nextTownClicked;

private:
    void Created() override;
    void ShowTexts();

    std::vector<Ref<QuestView>> _questViews;
    Ref<Object> _progressRoot;
    Ref<Object> _progress;
    Ref<Label> _progressStatus;
    Ref<Object> _dividers;
    std::string _divider;  // the view of one
    Ref<Button> _nextTownButton;
    Ref<Label> _nextTownText;
    OptionalRef<Label> _txtNextCityAvailable;
    std::vector<Ref<Object>> _nextCityAvailableObjects;
    Ref<Object> _allDone;
    Ref<Animator> _moves;

    int _completed = 0;
    int _required = 0;
    bool _canGoToNextCity = false;
    bool _isBonusLevel = false;
    std::string _endOfWay;
};

}  // namespace quests
