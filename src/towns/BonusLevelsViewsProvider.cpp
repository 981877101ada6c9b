#include "towns/BonusLevelsViewsProvider.h"

#include "chests/ChestForecast.h"
#include "chests/ChestInfoGameState.h"
#include "definitions/Levels.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "engine/core/EnumName.h"
#include "scene/BuildingResourceController.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelsController.h"
#include "towns/SureRewards.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

using namespace definitions;

namespace towns {

namespace {

struct CardLook {
    const char* background;
    const char* slot;
    const char* anyone;
};
constexpr CardLook cardLooks[] = {
    // indexed by ManagerCardType
    {"ui-card-person", "ui-slot-person", "icon-managers"},
    {"ui-card-animal", "ui-slot-animal", "animal-cow"},
    {"ui-card-device", "ui-slot-device", "device-milk"},
};

// A single item gets no number.
std::string TextOf(const chests::ChestSum& count, bool hasPlainCard) {
    return count.hasRandom || count.min > 1 ? (hasPlainCard ? "" : "x") + count.AtLeast() : "";
}

}  // namespace

std::vector<RewardItemViewModel> BonusLevelsViewsProvider::GetRewardViews(const LevelModel& level) const {
    std::vector<RewardItemViewModel> views;
    for (const SureReward& reward : SureRewardsOf(level, _levels.IsFirstTimePlayed(level.id),
                                                  _levels.QuestsOverIn(level.id), _forecast)) {
        views.push_back(MakeView(reward, level.id));
    }
    std::ranges::stable_sort(views, {}, &RewardItemViewModel::orderPriority);
    return views;
}

std::vector<RewardItemViewModel> BonusLevelsViewsProvider::GetCompletedRewardViews(
    const LevelModel& level) const {
    std::vector<RewardItemViewModel> views;
    for (const Reward& reward : level.GetCompleteRewards(_levels.IsFirstTimePlayed(level.id))) {
        views.push_back(MakeView({.one = reward, .count = {.min = AmountOf(*reward)}}, level.id));
    }
    return views;
}

RewardItemViewModel BonusLevelsViewsProvider::MakeView(const SureReward& reward, int town) const {
    const IReward& one = *reward.one;
    RewardItemViewModel view;
    view.background = view.slot = "ui-slot";
    view.count = TextOf(reward.count, LookOf(one).hasPlainCard);
    view.orderPriority = LookOf(one).order;
    if (reward.cards) {
        SetCards(view, *reward.cards, "");
    } else if (const auto* cards = dynamic_cast<const ManagersCardReward*>(&one)) {
        const auto* manager =
            world::GetManagerEntity(_game, cards->managerId).Try<world::ManagerDefinition>();
        if (manager) {
            SetCards(view, manager->model->cardType, manager->model->iconName);
        }
    } else if (const auto chest = std::dynamic_pointer_cast<const ChestReward>(reward.one)) {
        view.picture = _assets.Picture(PictureNameOf(*chest));
        view.background = view.slot = "ui-slot-gold";
        view.titleTerm = chest->term;
        view.action = [this, chest, town] {
            _screens->Enter<chests::ChestInfoGameState>(chests::ChestOfTown{chest, town});
        };
    } else {
        view.picture = one.ViewId().empty() ? "" : _assets.Picture(one.ViewId());
    }
    return view;
}

void BonusLevelsViewsProvider::SetCards(RewardItemViewModel& view, ManagerCardType type,
                                        const std::string& icon) const {
    const CardLook& look = cardLooks[static_cast<std::size_t>(type)];
    view.isManagerCard = true;
    view.picture = icon.empty() ? look.anyone : _assets.Picture(icon);
    view.background = look.background;
    view.slot = look.slot;
    view.orderPriority += static_cast<int>(type);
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
        .Needs<world::GameWorld, shell::IAssetProvider, Later<states::GameStateMachine>,
               BonusLevelsController, scene::BuildingResourceController, chests::ChestForecast>();
}
