#include "quests/QuestPanelView.h"

#include "engine/device/Localisation.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "quests/QuestView.h"
#include "shell/FillProgress.h"
#include "ui/BarDividers.h"

#include <algorithm>

namespace quests {

void QuestPanelView::Visit(Fields& f) {
    f("questViews", _questViews)("progressRoot", _progressRoot)("progress", _progress);
    f("progressStatus", _progressStatus)("dividers", _dividers)("divider", _divider);
    f("nextTownButton", _nextTownButton)("nextTownText", _nextTownText);
    f("txtNextCityAvailable", _txtNextCityAvailable)("nextCityAvailableObjects", _nextCityAvailableObjects);
    f("allDone", _allDone)("moves", _moves);
}

void QuestPanelView::Created() {
    _nextTownButton->clicked.Subscribe(life, [this] { nextTownClicked.Raise(); });
    Owner().OnStage().looks->texts.changed.Subscribe(life, [this] { ShowTexts(); });
    DestroyAllChildren(*_dividers);
    _progressStatus->SetText("");
    SetNextCityAvailable(false, false);
    SetCompletedQuestsCount(0, 0);
}

void QuestPanelView::SetCompletedQuestsCount(int completedQuests, int requiredCompletedQuests) {
    const bool isNews = completedQuests > _completed && requiredCompletedQuests == _required;
    _completed = completedQuests;
    _required = requiredCompletedQuests;
    const float part = _required > 0 ? static_cast<float>(_completed) / static_cast<float>(_required) : 0;
    shell::FillProgress(*_progress, part);
    ShowTexts();
    if (isNews && !_canGoToNextCity) {
        _moves->PlayClip("gain");
    }
}

void QuestPanelView::SetDividers(int count, Views& views) {
    ui::SetDividers(*_dividers, count, _divider, views);
}

void QuestPanelView::SetNextCityAvailable(bool canGoToNextCity, bool isBonusLevel) {
    _canGoToNextCity = canGoToNextCity;
    _isBonusLevel = isBonusLevel;
    SetActive(_nextCityAvailableObjects, canGoToNextCity);
    _progressRoot->SetActive(!canGoToNextCity);
    _nextTownButton->Owner().SetActive(canGoToNextCity);
    ShowTexts();
    _moves->SetBool("open", canGoToNextCity);
    if (canGoToNextCity && Owner().ActiveInHierarchy()) {
        _moves->PlayClip("city");
    }
}

void QuestPanelView::SetEndOfWay(std::string_view term) {
    _endOfWay = term;
    ShowTexts();
}

void QuestPanelView::SetAllDone(bool areAllDone) { _allDone->SetActive(areAllDone); }

void QuestPanelView::ShowTexts() {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _nextTownText->SetTerm(_isBonusLevel ? "Window/NextCity/Reward/BonusLevelCompleted"
                                         : "Window/NextCity/Reward/NewMission");
    if (_canGoToNextCity) {
        const std::string isOpen = texts.Translate("Window/QuestPanel/Status/AvailableNextTown");
        if (_txtNextCityAvailable) {
            _txtNextCityAvailable->SetText(isOpen);
        }
        _progressStatus->SetText(_txtNextCityAvailable ? ""
                                 : _isBonusLevel
                                     ? texts.Translate("Window/QuestPanel/Status/BonusLevelCompleted")
                                     : isOpen);
    } else if (!_endOfWay.empty()) {
        _progressStatus->SetText(texts.Translate(_endOfWay));
    } else if (_required > 0) {
        _progressStatus->SetText(texts.Translate("Window/QuestPanel/Status/CountQuests") + " " +
                                 std::to_string(std::min(_completed, _required)) + "/" +
                                 std::to_string(_required));
    }
}

}  // namespace quests

template<>
Type Describe<quests::QuestPanelView>() {
    return Class<quests::QuestPanelView>("Quests.QuestPanelView");
}
