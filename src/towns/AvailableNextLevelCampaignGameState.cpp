#include "towns/AvailableNextLevelCampaignGameState.h"

#include "definitions/Levels.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "scene/BuildingsViewController.h"
#include "shell/IAssetProvider.h"
#include "towns/CampaignService.h"
#include "towns/CityRewards.h"
#include "towns/CompleteCampaignView.h"
#include "towns/NextCityJourney.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"

#include <algorithm>
#include <ranges>

namespace towns {

using definitions::ChestReward;
using definitions::LevelModel;
using definitions::Reward;

namespace {

constexpr std::string_view nextTownTerm = "Window/NextCity/Reward/NextTown";
constexpr std::string_view newFarmTerm = "Window/NextCity/Reward/NewFarm";
constexpr float chestScale = 1.2f;  // how much larger a chest is among the rewards of the next town

std::string_view TermOf(const definitions::IReward& reward) {
    const auto* chest = dynamic_cast<const ChestReward*>(&reward);
    return chest ? std::string_view(chest->term) : definitions::LookOf(reward).term;
}

}  // namespace

AvailableNextLevelCampaignGameState::AvailableNextLevelCampaignGameState(
    shell::ViewContainer<CompleteCampaignView> view, const CampaignService& campaign,
    const CityRewards& rewards, states::IGameStateHistoryController& history, shell::IAssetProvider& assets,
    scene::BuildingsViewController& buildings, NextCityJourney& journey, const world::GameWorld& game)
    : _view(view),
      _campaign(campaign),
      _rewards(rewards),
      _history(history),
      _assets(assets),
      _buildings(buildings),
      _journey(journey),
      _game(game) {}

void AvailableNextLevelCampaignGameState::OnEnter() {
    if (_journey.IsUnderWay()) {
        return;  // back from one of the journey's chests; the journey goes on
    }
    const LevelModel* next = _campaign.GetNextLevel();
    if (!next) {
        LogError("Dont has next level");
        _history.GoBackFrom(*this);
        return;
    }
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->goNextClicked.Subscribe(Visit(), [this] { SetOut(); });
    Fill(*next);
    _view->Show();
}

void AvailableNextLevelCampaignGameState::Fill(const LevelModel& next) {
    const LevelModel& current = _campaign.CampaignLevel();
    _view->SetCities(_assets.Picture(current.cityMapIcon), _assets.Picture(next.cityMapIcon));
    _view->SetMultiplier(current.buildings.back()->levelMultiplier, next.buildings.back()->levelMultiplier);
    _view->HideRewards();
    FillRewards(next);
}

// The rewards still owed. If there is at most one, the next town itself comes first.
void AvailableNextLevelCampaignGameState::FillRewards(const LevelModel& next) {
    const std::span<const Reward> rewards = _rewards.Owed();
    const bool hasSeveral = rewards.size() > 1;
    if (!hasSeveral) {
        _view->SetReward(0, _assets.Picture(next.cityMapIcon), nextTownTerm);
    }
    if (!rewards.empty()) {
        const std::size_t slot = hasSeveral ? 0 : 1;
        _view->SetReward(slot, _assets.Picture(PictureNameOf(*rewards.front())), TermOf(*rewards.front()));
        _view->ScaleRewardImage(slot, chestScale);
    }
    if (const definitions::BaseBuildingModel* farm = FindNewFarm(next)) {
        _view->SetReward(hasSeveral ? 1 : 2, _buildings.GetBuildingImage(*farm), newFarmTerm);
    }
    const auto* last = hasSeveral ? dynamic_cast<const ChestReward*>(rewards.back().get()) : nullptr;
    if (last) {
        _view->SetReward(2, _assets.Picture(PictureNameOf(*last)), last->term);
        _view->ScaleRewardImage(2, chestScale);
    }
}

// The next town's last farm that the player has never had in any town. Null if they know them all.
const definitions::BaseBuildingModel* AvailableNextLevelCampaignGameState::FindNewFarm(
    const LevelModel& next) const {
    const auto* known = _game.Try<world::BuildingDiscovered>();
    const auto isNew = [known](const auto& building) {
        return building->EnumType() == definitions::BuildingTypeEnum::Business &&
               (!known || std::ranges::count(known->values, building->resourceType) == 0);
    };
    const auto farm = std::ranges::find_if(next.buildings | std::views::reverse, isNew);
    return farm == next.buildings.rend() ? nullptr : &**farm;
}

// The window hides once the chest that follows covers it.
void AvailableNextLevelCampaignGameState::SetOut() {
    if (!_journey.IsUnderWay()) {
        Tween::Delay(_view->Owner(), shell::UIWindow::noticeStands, [this] { _view->Hide(); }).InRealTime();
        _journey.SetOut();
    }
}

void AvailableNextLevelCampaignGameState::OnExit() {
    if (!_journey.IsUnderWay()) {
        _view->Hide();
    }
}

// A player who has set out can't turn back.
void AvailableNextLevelCampaignGameState::GoBack() {
    if (!_journey.IsUnderWay()) {
        _history.GoBackFrom(*this);
    }
}

}  // namespace towns

template<>
Type Describe<towns::AvailableNextLevelCampaignGameState>() {
    using namespace towns;
    return Class<AvailableNextLevelCampaignGameState>("Towns.AvailableNextLevelCampaignGameState")
        .Needs<shell::ViewContainer<CompleteCampaignView>, CampaignService, CityRewards,
               states::IGameStateHistoryController, shell::IAssetProvider, scene::BuildingsViewController,
               NextCityJourney, world::GameWorld>();
}
