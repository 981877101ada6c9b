#include "quests/QuestInfoController.h"

#include "chests/ChestForecast.h"
#include "definitions/GlobalConstants.h"
#include "definitions/QuestTriggers.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "quests/GoalGuide.h"
#include "quests/ILevelQuests.h"
#include "quests/Quest.h"
#include "quests/QuestInfoView.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"

namespace quests {

using namespace definitions;

namespace {

constexpr float fills = .3f;  // seconds in which the bar in the window of a quest grows

void LogGoal(const Quest& quest, const IQuestTrigger& goal) {
    const std::string kind(ShortNameOf(typeid(goal)));
    LogInfo("[QuestInfoController] QuestTrigger:" + kind + " Title:" + quest.Title());
    if (const auto* ofBuilding = dynamic_cast<const TargetBuildingTrigger*>(&goal)) {
        LogInfo("[QuestInfoController] " + kind + ": " + ofBuilding->ecsTrigger +
                " BuildingNumber= " + std::to_string(ofBuilding->buildingNumber));
    } else if (const auto* target = dynamic_cast<const TargetTrigger*>(&goal)) {
        LogInfo("[QuestInfoController] " + kind + ":" + target->ecsTrigger);
    }
}

RewardTexts PreviewOf(const ChestReward& chest, const chests::ChestForecast& forecast) {
    chests::ChestSum pies;
    chests::ChestSum cards;
    chests::ChestSum collectionItems;
    for (const auto& rule : chest.conditionals) {
        if (dynamic_cast<const PieChestConditional*>(rule.get())) {
            pies.Add(*rule);
        } else if (const auto* ofCollections = dynamic_cast<const CollectionCardRule*>(rule.get())) {
            collectionItems.Add(forecast.CardsOf(*ofCollections));
        }
    }
    for (const auto& [kind, sum] : forecast.ManagersIn(chest)) {
        cards.Add(sum);
    }
    return {pies.AtLeast(), cards.AtLeast(), collectionItems.Between()};
}

}  // namespace

RewardTexts Preview(const IReward& reward, const chests::ChestForecast& forecast) {
    if (LookOf(reward).counter == Counter::Pies || IsAny<ThematicEventScoreReward>(reward)) {
        return {.pies = AmountText(reward)};
    }
    const auto* chest = dynamic_cast<const ChestReward*>(&reward);
    return chest ? PreviewOf(*chest, forecast) : RewardTexts();
}

QuestInfoController::QuestInfoController(const shell::DefinitionsHolder& definitions, ILevelQuests& quests,
                                         GoalGuide& guide, const chests::ChestForecast& forecast,
                                         shell::ViewContainer<QuestInfoView> view, world::GameWorld& game)
    : _quests(quests),
      _guide(guide),
      _forecast(forecast),
      _view(view),
      _game(game),
      _globalQuestsDetailedInformation(definitions.Get<GlobalConstants>().globalQuestsDetailedInformation) {}

Promise<> QuestInfoController::Init(Lifetime& visit, Quest& quest) {
    if (!_globalQuestsDetailedInformation) {
        return ShowWindow(visit, quest);
    }
    if (quest.IsCompleted()) {
        _quests.CollectCompletedReward(quest);  // not awaited: its notices may wait for others
    } else {
        LeadToGoal(quest);
    }
    return {};
}

Promise<> QuestInfoController::ShowWindow(Lifetime& visit, Quest& quest) {
    _closed = {};
    quest.progressed.Subscribe(
        visit, [this](const QuestProgress& progress) { _view->SetProgress(progress, fills); });
    quest.completed.Subscribe(visit, [this] { _view->SetComplete(true); });
    _view->clickClose.Subscribe(visit, [this] { _closed.Complete(); });
    _view->clickCollect.Subscribe(visit, [this, &quest] {
        _closed.Complete();
        _quests.CollectCompletedReward(quest);
    });
    _view->SetProgress({}, 0);
    _view->SetProgress(quest.Progress(), fills);
    _view->SetComplete(quest.IsCompleted());
    const Reward& reward = quest.Model().reward;
    const RewardTexts texts = reward ? Preview(*reward, _forecast) : RewardTexts();
    _view->SetRewardValues(texts.pies, texts.cards, texts.collectionItems);
    _view->SetLocalization(quest.Title(), quest.Description());
    _view->Show();
    return _closed.Get();
}

void QuestInfoController::LeadToGoal(const Quest& quest) {
    if (const IQuestTrigger* goal = quest.Model().questTrigger.get()) {
        LogGoal(quest, *goal);
        _guide.Lead(FindPlace(*goal, _game));
    }
}

void QuestInfoController::Dispose() {
    if (!_globalQuestsDetailedInformation) {
        _view->Hide();
    }
}

}  // namespace quests

template<>
Type Describe<quests::QuestInfoController>() {
    using namespace quests;
    return Class<QuestInfoController>("Quests.QuestInfoController")
        .Needs<shell::DefinitionsHolder, ILevelQuests, GoalGuide, chests::ChestForecast,
               shell::ViewContainer<QuestInfoView>, world::GameWorld>();
}
