#include "tutorial/TutorialViewContainer.h"

#include "engine/stage/Button.h"
#include "engine/stage/Object.h"
#include "shell/UIWindowContainer.h"
#include "towns/IBonusLevels.h"

#include <algorithm>

namespace tutorial {

namespace {

using definitions::TutorialButton;

struct Place {
    TutorialButton id;
    std::string_view window;  // its class
    std::string_view object;
};
constexpr Place places[] = {
    {TutorialButton::Quest, "QuestPanelView", "quest1/completedBtn"},
    {TutorialButton::QuestView2, "QuestPanelView", "quest2/completedBtn"},
    {TutorialButton::QuestView3, "QuestPanelView", "quest3/completedBtn"},
    {TutorialButton::NextTownSmallIconButtonOnQuest, "QuestPanelView", "nextTownButton"},
    {TutorialButton::GetQuestReward, "QuestInfoView", "collectButton"},
    {TutorialButton::GoNextTownOnWindow, "CompleteCampaignView", "nextCityBtn"},
    {TutorialButton::HireAutomationManager, "BuildingManagersView", "purchaseAutomationManagerBtn"},
    {TutorialButton::UpgradeManager, "ManagerDetailedView", "upgradeBtn"},
    {TutorialButton::CollectManagerCardReward, "NoticeRewardView", "button"},
    {TutorialButton::OpenBonusLevelsWindow, "BottomMainScreenView", "bonusLevelsBtn"},
    {TutorialButton::StartBonusLevel, "DetailedBonusLevelsView", "button"},
    {TutorialButton::RankButton, "RankMainSimpleRatingEventItem", ""},
};

}  // namespace

const Object* TutorialViewContainer::Find(std::string_view windowClass, std::string_view object) const {
    for (const shell::UIWindow* window : _windows.AllWindows()) {
        if (ShortNameOf(typeid(*window)) == windowClass) {
            return object.empty() ? &window->Owner() : window->Owner().FindObject(object);
        }
    }
    return nullptr;
}

Button* TutorialViewContainer::GetButton(TutorialButton id, int levelId) const {
    if (id == TutorialButton::QuestCompleted) {
        return CompletedQuest();
    }
    if (id == TutorialButton::ClickBonusLevelCard) {
        return _bonusLevels.StartButton(levelId);
    }
    const auto* place = std::ranges::find(places, id, &Place::id);
    const Object* object = place == std::end(places) ? nullptr : Find(place->window, place->object);
    return object ? FindButton(*object) : nullptr;
}

// The first one on the panel that waits for a tap.
Button* TutorialViewContainer::CompletedQuest() const {
    for (const std::string quest : {"quest1", "quest2", "quest3"}) {
        const Object* mark = Find("QuestPanelView", quest + "/completed");
        if (mark && mark->ActiveInHierarchy()) {
            return FindButton(*Find("QuestPanelView", quest + "/completedBtn"));
        }
    }
    return nullptr;
}

Button* FindButton(const Object& object) {
    Button* seen = object.FindInChildren<Button>();
    return seen ? seen : object.FindInChildren<Button>(Object::Inactive::Include);
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TutorialViewContainer>() {
    return Class<tutorial::TutorialViewContainer>("Tutorial.TutorialViewContainer")
        .Needs<shell::UIWindowContainer, towns::IBonusLevels>();
}
