#include "towns/BonusLevelsViewsProvider.h"

#include "chests/ChestContents.h"
#include "chests/ChestInfoGameState.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "definitions/RewardLooks.h"
#include "engine/core/EnumName.h"
#include "engine/core/IsAny.h"
#include "scene/BuildingResourceController.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelsController.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>
#include <typeinfo>

using namespace definitions;

namespace towns {

namespace {

struct CardLook {
    std::string_view background;
    std::string_view slot;
};
constexpr CardLook cardLooks[] = {
    // by the number of their type
    {"ui-card-person", "ui-slot-person"},
    {"ui-card-animal", "ui-slot-animal"},
    {"ui-card-device", "ui-slot-device"},
};

// All others only come with the completion, or are a surprise.
bool HasRow(const IReward& reward) {
    return IsAny<ChestReward, ManagersCardReward>(reward) ||
           (LookOf(reward).isMoney && !IsAny<HardCurrencyReward, BigSoftCurrencyReward>(reward));
}

bool ShareRow(const IReward& one, const IReward& other) {
    if (typeid(one) != typeid(other)) {
        return false;
    }
    const auto* cards = dynamic_cast<const ManagersCardReward*>(&one);
    return cards ? cards->managerId == static_cast<const ManagersCardReward&>(other).managerId
                 : LookOf(one).isMoney && one.ViewId() == other.ViewId();
}

RewardList Summed(const RewardList& rewards) {
    RewardList rows;
    for (const Reward& reward : rewards) {
        if (!HasRow(*reward)) {
            continue;
        }
        const auto same =
            std::ranges::find_if(rows, [&reward](const Reward& row) { return ShareRow(*row, *reward); });
        if (same == rows.end()) {
            rows.push_back(reward);
        } else {
            *same = dynamic_cast<const IAddable&>(*reward).GetAddition(**same);
        }
    }
    return rows;
}

// A single one isn't counted.
std::string CountOf(const IReward& reward) {
    return AmountOf(reward) > 1 ? (LookOf(reward).isMoney ? "" : "x") + AmountText(reward) : "";
}

}  // namespace

std::vector<RewardItemViewModel> BonusLevelsViewsProvider::GetRewardViews(const LevelModel& level) const {
    const RewardList rewards = chests::GetAllLevelRewards(level, {_game, _definitions, _random}, false,
                                                          _levels.IsFirstTimePlayed(level.id));
    std::vector<RewardItemViewModel> views;
    for (const Reward& reward : Summed(rewards)) {
        views.push_back(MakeView(reward));
    }
    std::ranges::stable_sort(views, {}, &RewardItemViewModel::orderPriority);
    return views;
}

RewardItemViewModel BonusLevelsViewsProvider::GetCompletedRewardView(const LevelModel& level) const {
    const RewardList& rewards = level.GetCompleteRewards(_levels.IsFirstTimePlayed(level.id));
    return rewards.empty() ? RewardItemViewModel() : MakeView(rewards.front());
}

RewardItemViewModel BonusLevelsViewsProvider::MakeView(const Reward& reward) const {
    RewardItemViewModel view;
    view.background = view.slot = "ui-slot";
    view.count = CountOf(*reward);
    view.orderPriority = LookOf(*reward).order;
    if (const auto* cards = dynamic_cast<const ManagersCardReward*>(reward.get())) {
        FillManager(view, *cards);
    } else if (const auto chest = std::dynamic_pointer_cast<const ChestReward>(reward)) {
        view.picture = _assets.Picture(PictureNameOf(*chest));
        view.background = view.slot = "ui-slot-gold";
        view.titleTerm = chest->term;
        view.action = [this, chest] { _screens->Enter<chests::ChestInfoGameState>(chest); };
    } else {
        view.picture = reward->ViewId().empty() ? "" : _assets.Picture(reward->ViewId());
    }
    return view;
}

void BonusLevelsViewsProvider::FillManager(RewardItemViewModel& view, const ManagersCardReward& cards) const {
    view.isManagerCard = true;
    if (const auto* manager = world::GetManagerEntity(_game, cards.managerId).Try<world::ManagerModel>()) {
        const auto type = static_cast<std::size_t>(manager->model->cardType);
        view.picture = _assets.Picture(manager->model->iconName);
        view.background = cardLooks[type].background;
        view.slot = cardLooks[type].slot;
        view.orderPriority += static_cast<int>(type);
    }
}

std::string BonusLevelsViewsProvider::GetSeasonStamp(const LevelModel& level) const {
    return _assets.Picture("Season_Stamp_" + std::string(NameOf(level.seasonImage)));
}

std::string BonusLevelsViewsProvider::GetResourceIcon(const LevelModel& level) const {
    const auto unique = std::ranges::find_if(
        level.buildings, [](const Building& building) { return building->isUniqueBuilding; });
    if (unique == level.buildings.end()) {
        return "";
    }
    const BuildingResourceModel* goods =
        _goods.GetResourceModel((*unique)->resourceType, (*unique)->viewResourceType);
    return goods ? _assets.Picture(goods->uiViewName) : "";
}

std::string BonusLevelsViewsProvider::GetBanner(const LevelModel& level) const {
    return _assets.Picture(level.bannerViewName);
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelsViewsProvider>() {
    using namespace towns;
    return Class<BonusLevelsViewsProvider>("Towns.BonusLevelsViewsProvider")
        .Needs<world::GameWorld, shell::DefinitionsHolder, shell::IAssetProvider,
               Later<states::GameStateMachine>, IRandom, BonusLevelsController,
               scene::BuildingResourceController>();
}
