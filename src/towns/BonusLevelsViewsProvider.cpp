#include "towns/BonusLevelsViewsProvider.h"

#include "chests/ChestContents.h"
#include "chests/ChestInfoGameState.h"
#include "definitions/Levels.h"
#include "engine/core/EnumName.h"
#include "engine/core/Log.h"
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

enum class Share { Never, WithSamePicture, WithSameManager };

// The rewards that have a row; they are summed up where they can share one. All others only come with the
// completion, or are a surprise.
struct Kind {
    const std::type_info& reward;
    Share share;
    int order;
    bool isCurrency;
};
const Kind kinds[] = {
    {typeid(ChestReward), Share::Never, 0, false},
    {typeid(PieCurrencyReward), Share::WithSamePicture, 10, true},
    {typeid(EventPieCurrencyReward), Share::WithSamePicture, 10, true},
    {typeid(SoftCurrencyReward), Share::WithSamePicture, 15, true},
    {typeid(ManagersCardReward), Share::WithSameManager, 20, false},
    {typeid(ThematicEventScoreReward), Share::WithSamePicture, 60, true},
};
const std::type_info* const withoutRow[] = {&typeid(HardCurrencyReward), &typeid(BigSoftCurrencyReward),
                                            &typeid(CollectionReward), &typeid(CollectionItemReward)};

constexpr int ordersPerCardType = 10;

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

const Kind* KindOf(const IReward& reward) {
    const auto found =
        std::ranges::find_if(kinds, [&reward](const Kind& kind) { return kind.reward == typeid(reward); });
    return found == std::end(kinds) ? nullptr : found;
}

bool ShareRow(const IReward& one, const IReward& other) {
    if (typeid(one) != typeid(other)) {
        return false;
    }
    switch (KindOf(one)->share) {
        case Share::Never:
            return false;
        case Share::WithSamePicture:
            return one.ViewId() == other.ViewId();
        case Share::WithSameManager:
            return static_cast<const ManagersCardReward&>(one).managerId ==
                   static_cast<const ManagersCardReward&>(other).managerId;
    }
    return false;
}

RewardList Summed(const RewardList& rewards) {
    RewardList rows;
    for (const Reward& reward : rewards) {
        const IReward& exact = *reward;
        if (!KindOf(exact)) {
            const bool isKnown = std::ranges::any_of(
                withoutRow, [&exact](const std::type_info* known) { return *known == typeid(exact); });
            if (!isKnown) {
                LogError("Type: '" + ShortNameOf(typeid(exact)) + "' not supported!");
            }
            continue;
        }
        const auto same =
            std::ranges::find_if(rows, [&exact](const Reward& row) { return ShareRow(*row, exact); });
        if (same == rows.end()) {
            rows.push_back(reward);
        } else {
            *same = dynamic_cast<const IAddable&>(exact).GetAddition(**same);
        }
    }
    return rows;
}

double AmountOf(const IReward& reward) {
    if (const auto* score = dynamic_cast<const ThematicEventScoreReward*>(&reward)) {
        return score->Amount().ToDouble();
    }
    const auto* money = dynamic_cast<const AmountReward<double>*>(&reward);
    return money ? money->Amount() : 1;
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
    if (const Kind* kind = KindOf(*reward)) {
        view.orderPriority = kind->order;
        view.isCurrency = kind->isCurrency;
    }
    if (const auto* cards = dynamic_cast<const ManagersCardReward*>(reward.get())) {
        FillManager(view, *cards);
    } else if (const auto chest = std::dynamic_pointer_cast<const ChestReward>(reward)) {
        view.count = 1;
        view.picture = _assets.Picture(PictureNameOf(*chest));
        view.background = view.slot = "ui-slot-gold";
        view.titleTerm = chest->term;
        view.action = [this, chest] { _screens->Enter<chests::ChestInfoGameState>(chest); };
    } else {
        view.count = AmountOf(*reward);
        view.picture = reward->ViewId().empty() ? "" : _assets.Picture(reward->ViewId());
    }
    return view;
}

void BonusLevelsViewsProvider::FillManager(RewardItemViewModel& view, const ManagersCardReward& cards) const {
    view.count = cards.countCards;
    view.isManagerCard = true;
    if (const auto* manager = world::GetManagerEntity(_game, cards.managerId).Try<world::ManagerModel>()) {
        const auto type = static_cast<std::size_t>(manager->model->cardType);
        view.picture = _assets.Picture(manager->model->iconName);
        view.background = cardLooks[type].background;
        view.slot = cardLooks[type].slot;
        view.orderPriority += ordersPerCardType * static_cast<int>(type);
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
