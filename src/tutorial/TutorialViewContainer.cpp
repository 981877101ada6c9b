#include "tutorial/TutorialViewContainer.h"

#include "engine/core/Needs.h"
#include "engine/stage/Button.h"
#include "engine/stage/Object.h"
#include "events/RankMainSimpleRatingEventItem.h"
#include "managers/BuildingManagersView.h"
#include "managers/ManagerDetailedView.h"
#include "notices/NoticeRewardView.h"
#include "quests/QuestInfoView.h"
#include "quests/QuestPanelView.h"
#include "shell/UIWindowContainer.h"
#include "towns/CompleteCampaignView.h"
#include "towns/DetailedBonusLevelsView.h"
#include "towns/IBonusLevels.h"
#include "ui/BottomMainScreenView.h"

#include <algorithm>

namespace tutorial {

namespace {

using definitions::TutorialButton;

struct Place {
    TutorialButton id;
    const std::type_info& window;  // its class
    std::string_view object;
};
const Place places[] = {
    {TutorialButton::Quest, typeid(quests::QuestPanelView), "quest1/completedBtn"},
    {TutorialButton::QuestView2, typeid(quests::QuestPanelView), "quest2/completedBtn"},
    {TutorialButton::QuestView3, typeid(quests::QuestPanelView), "quest3/completedBtn"},
    {TutorialButton::NextTownSmallIconButtonOnQuest, typeid(quests::QuestPanelView), "nextTownButton"},
    {TutorialButton::GetQuestReward, typeid(quests::QuestInfoView), "collectButton"},
    {TutorialButton::GoNextTownOnWindow, typeid(towns::CompleteCampaignView), "nextCityBtn"},
    {TutorialButton::HireAutomationManager, typeid(managers::BuildingManagersView),
     "purchaseAutomationManagerBtn"},
    {TutorialButton::UpgradeManager, typeid(managers::ManagerDetailedView), "upgradeBtn"},
    {TutorialButton::CollectManagerCardReward, typeid(notices::NoticeRewardView), "button"},
    {TutorialButton::OpenBonusLevelsWindow, typeid(ui::BottomMainScreenView), "bonusLevelsBtn"},
    {TutorialButton::StartBonusLevel, typeid(towns::DetailedBonusLevelsView), "button"},
    {TutorialButton::RankButton, typeid(events::RankMainSimpleRatingEventItem), ""},
};

}  // namespace

const Object* TutorialViewContainer::Find(const std::type_info& windowClass, std::string_view object) const {
    for (const shell::UIWindow* window : _windows.AllWindows()) {
        if (typeid(*window) == windowClass) {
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

// The first quest on the panel that waits for a tap.
Button* TutorialViewContainer::CompletedQuest() const {
    for (const std::string quest : {"quest1", "quest2", "quest3"}) {
        const Object* mark = Find(typeid(quests::QuestPanelView), quest + "/completed");
        if (mark && mark->ActiveInHierarchy()) {
            return FindButton(*Find(typeid(quests::QuestPanelView), quest + "/completedBtn"));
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
