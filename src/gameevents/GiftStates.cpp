#include "chests/ChestForecast.h"
#include "chests/ChestInfoController.h"
#include "definitions/Chests.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Types.h"
#include "economy/BuildingParamController.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/IFinanceProcessor.h"
#include "economy/NoticeModels.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "foundation/ScientificNotation.h"
#include "gameevents/GameEventNews.h"
#include "gameevents/GameEventState.h"
#include "gameevents/GameEventsController.h"
#include "gameevents/MonetizationEventView.h"
#include "managers/ManagersItemViewFactory.h"
#include "managers/ShopManagerItemView.h"
#include "notices/RewardNoticeController.h"
#include "scene/BuildingsViewController.h"
#include "shell/IAssetProvider.h"
#include "shell/ViewContainer.h"
#include "shop/Entries.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

// Events that give something: levels, cards, money or a chest. Their rewards grow each time one is taken.
namespace gameevents {

using namespace definitions;
using namespace world;

namespace {

constexpr const char* terms = "Window/MonetizationEvent/Description/";

template<class T>
const T* As(const Reward& reward) {
    return dynamic_cast<const T*>(reward.get());
}

// Cards are shown as a plain count, all else with a plus.
void ShowSteps(AccumulatedBonusView& view, const OfferedEvent& event, foundation::ObjectPool& pool) {
    std::vector<std::string> steps;
    for (const Reward& reward : event.model->rewards) {
        const std::string amount = reward ? AmountText(*reward) : "";
        steps.push_back(amount.empty() || As<ManagerCardCountReward>(reward) ? amount : "+" + amount);
    }
    view.SetAdIndicators(event.turn, steps, pool);
}

}  // namespace

// Some levels for a farm.
class IncreaseBuildingLevelToStepEventGameState final : public GameEventState {
public:
    static constexpr Traits traits = IgnoreInHistory;

    IncreaseBuildingLevelToStepEventGameState(
        EventTools& eventTools, shell::ViewContainer<UpBuildingLevelMonetizationEventView> views,
        foundation::ObjectPool& pool, scene::BuildingsViewController& pictures,
        economy::BuildingParamController& params, economy::BuildingsUpgradeController& upgrades,
        notices::RewardNoticeController& notices)
        : GameEventState(eventTools),
          _views(views),
          _pool(pool),
          _pictures(pictures),
          _params(params),
          _upgrades(upgrades),
          _notices(notices) {}

private:
    MonetizationEventView* Fill(const OfferedEvent& event) override {
        const Entity farm = GetBuildingEntity(tools.game, event.buildingNumber);
        const auto* gift = As<IncreaseBuildingLevelToStepReward>(event.reward);
        auto* view = _views.GetByName("IncreaseBuildingLevelToStep");
        if (!farm.Alive() || !gift || !view) {
            return nullptr;
        }
        const BaseBuildingModel& building = *farm.Get<BuildingDefinition>().model;
        const int level = farm.Get<BuildingConfig>().upgradeCount;
        const int more = LevelsFor(farm, *gift);
        const std::string levels = std::to_string(more);
        ShowSteps(*view, event, _pool);
        view->SetPicture(_pictures.GetBuildingImage(building));
        view->SetFactor("+" + levels);
        view->SetIncomes(foundation::ToShortString(_params.GetIncomePerIteration(farm, level)),
                         foundation::ToShortString(_params.GetIncomePerIteration(farm, level + more)));
        view->SetText(tools.texts.Translate(std::string(terms) + "IncreaseBuildingLevelToStep",
                                            {levels, tools.texts.Translate(building.nameTerm)}));
        return view;
    }

    float Apply(const OfferedEvent& event) override {
        const Entity farm = GetBuildingEntity(tools.game, event.buildingNumber);
        const auto& gift = static_cast<const IncreaseBuildingLevelToStepReward&>(*event.reward);
        const int levels = LevelsFor(farm, gift);
        _upgrades.AddUpgrades(farm, levels);
        _notices.AddToQueue(
            economy::ExtraBuildingLevelNoticeRewardModel{farm.Get<BuildingDefinition>().model, levels});
        tools.TellRewardGet(*event.model);
        return 0;
    }

    std::string AnalyticsName(const OfferedEvent&) const override {
        return "IncreaseBuildingLevelToStepEvent";
    }

    shell::ViewContainer<UpBuildingLevelMonetizationEventView> _views;
    foundation::ObjectPool& _pool;
    scene::BuildingsViewController& _pictures;
    economy::BuildingParamController& _params;
    economy::BuildingsUpgradeController& _upgrades;
    notices::RewardNoticeController& _notices;
};

// Cards of two managers, or a chest with them.
class ManagerCardEventGameState final : public GameEventState {
public:
    ManagerCardEventGameState(EventTools& eventTools,
                              shell::ViewContainer<ManagerRewardMonetizationEventView> view,
                              foundation::ObjectPool& pool, managers::ManagersItemViewFactory& cards,
                              shell::IAssetProvider& assets)
        : GameEventState(eventTools), _view(view), _pool(pool), _cards(cards), _assets(assets) {}

private:
    MonetizationEventView* Fill(const OfferedEvent& event) override {
        const auto* chest = As<ChestReward>(event.reward);
        if (!chest) {
            return nullptr;
        }
        const bool isChest = As<ChestReward>(event.model->rewards[static_cast<std::size_t>(event.turn)]);
        _view->SetChestState(isChest);
        if (isChest) {
            _view->SetPicture(_assets.Picture(PictureNameOf(*chest)));
        } else if (!ShowCards(*chest)) {
            return nullptr;
        }
        ShowSteps(*_view, event, _pool);
        _view->SetText(tools.texts.Translate(std::string(terms) + "ManagerCard"));
        return _view.Get();
    }

    bool ShowCards(const ChestReward& chest) {
        Object& row = _view->ItemContent();
        _pool.Clear(row);
        for (const auto& rule : chest.conditionals) {
            const auto& content = static_cast<const RewardChestConditional&>(*rule);
            const auto& cards = static_cast<const ManagersCardReward&>(*content.reward.front());
            if (!row.Children().empty()) {
                _pool.Spawn("CardPlus", row);
            }
            Object* const card = _cards.SpawnCards(cards, row);
            if (!card) {
                return false;
            }
            card->Require<managers::ShopManagerItemView>().SetTappable(true);
        }
        return !chest.conditionals.empty();
    }

    Reward Bought(const OfferedEvent& event) const override { return event.reward; }
    float Apply(const OfferedEvent&) override { return 0; }
    std::string AnalyticsName(const OfferedEvent&) const override { return "ManagerCardEvent"; }

    shell::ViewContainer<ManagerRewardMonetizationEventView> _view;
    foundation::ObjectPool& _pool;
    managers::ManagersItemViewFactory& _cards;
    shell::IAssetProvider& _assets;
};

// Gems, pies, coins or the free chest.
class RewardEventGameState final : public GameEventState {
public:
    static constexpr Traits traits = IgnoreInHistory;

    RewardEventGameState(EventTools& eventTools, shell::ViewContainer<RewardMonetizationEventView> views,
                         shell::ViewContainer<ChestRewardMonetizationEventView> chestView,
                         const chests::ChestForecast& forecast, foundation::ObjectPool& pool,
                         shell::IAssetProvider& assets)
        : GameEventState(eventTools),
          _views(views),
          _chestView(chestView),
          _forecast(forecast),
          _pool(pool),
          _assets(assets) {}

private:
    MonetizationEventView* Fill(const OfferedEvent& event) override {
        if (!event.reward) {
            return nullptr;
        }
        MonetizationEventView* view = nullptr;
        if (const auto* chest = As<ChestReward>(event.reward)) {
            view = shop::FreeChestReady(tools.game) ? &Show(*chest) : nullptr;
        } else {
            view = ShowMoney(event);
        }
        if (view) {
            view->SetText(tools.texts.Translate(std::string(terms) + "Reward/" + ClassNameOf(*event.reward)));
        }
        return view;
    }

    MonetizationEventView& Show(const ChestReward& chest) const {
        _chestView->SetPicture(_assets.Picture(PictureNameOf(chest)));
        chests::SetCommonRewards(chest, _forecast, _chestView->ChestInfoPreset());
        return *_chestView;
    }

    MonetizationEventView* ShowMoney(const OfferedEvent& event) const {
        RewardMonetizationEventView* view = _views.GetByName("Reward" + FullNameOf(*event.reward));
        if (view) {
            ShowSteps(*view, event, _pool);
            view->ShowReward(tools.finance.GetLabel(event.reward));
        }
        return view;
    }

    std::string AnalyticsName(const OfferedEvent& event) const override {
        return "MonetizationEvent_" + ClassNameOf(*event.reward);
    }
    Reward Bought(const OfferedEvent& event) const override { return event.reward; }

    // The free chest is the same one as in the shop.
    float Apply(const OfferedEvent& event) override {
        if (As<ChestReward>(event.reward)) {
            shop::FreeChestTaken(tools.game);
        }
        tools.TellRewardGet(*event.model);
        TellCoins(event.reward);
        return 0;
    }

    void TellCoins(const Reward& reward) const {
        const auto tell = [this, &reward](const BigInt& coins) {
            tools.news.softCurrencyReward.Raise(coins, ValueOf<SoftCurrency>(tools.game) + coins,
                                                ClassNameOf(*reward));
        };
        if (const auto* some = As<SoftCurrencyReward>(reward)) {
            tell(BigInt(some->Amount()));
        } else if (const auto* many = As<BigSoftCurrencyReward>(reward)) {
            tell(many->Amount());
        }
    }

    shell::ViewContainer<RewardMonetizationEventView> _views;
    shell::ViewContainer<ChestRewardMonetizationEventView> _chestView;
    const chests::ChestForecast& _forecast;
    foundation::ObjectPool& _pool;
    shell::IAssetProvider& _assets;
};

}  // namespace gameevents

using namespace gameevents;

template<>
Type Describe<IncreaseBuildingLevelToStepEventGameState>() {
    return Class<IncreaseBuildingLevelToStepEventGameState>(
               "GameEvents.IncreaseBuildingLevelToStepEventGameState")
        .Needs<EventTools, shell::ViewContainer<UpBuildingLevelMonetizationEventView>, foundation::ObjectPool,
               scene::BuildingsViewController, economy::BuildingParamController,
               economy::BuildingsUpgradeController, notices::RewardNoticeController>();
}
template<>
Type Describe<ManagerCardEventGameState>() {
    return Class<ManagerCardEventGameState>("GameEvents.ManagerCardEventGameState")
        .Needs<EventTools, shell::ViewContainer<ManagerRewardMonetizationEventView>, foundation::ObjectPool,
               managers::ManagersItemViewFactory, shell::IAssetProvider>();
}
template<>
Type Describe<RewardEventGameState>() {
    return Class<RewardEventGameState>("GameEvents.RewardEventGameState")
        .Needs<EventTools, shell::ViewContainer<RewardMonetizationEventView>,
               shell::ViewContainer<ChestRewardMonetizationEventView>, chests::ChestForecast,
               foundation::ObjectPool, shell::IAssetProvider>();
}
