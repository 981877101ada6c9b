#include "chests/ChestRewardsGameState.h"

#include "chests/ChestOpenMediator.h"
#include "definitions/Rewards.h"
#include "economy/IAdsController.h"
#include "economy/LevelsService.h"
#include "sdk/Config.h"
#include "sdk/IPlatformSDK.h"

namespace chests {

void ChestRewardsGameState::OnEnter(OpenedChest opened) {
    const bool endsWithAds = EndsWithAds(opened);
    _mediator.chestCollected.Subscribe(Visit(), [this, endsWithAds] { Collect(endsWithAds); });
    _mediator.DisplayChest(opened.rewards, opened.chest->viewId, opened.chest->term,
                           endsWithAds && _ads.IsQuestAdsAvailable());
}

// Whether an advertisement follows the chest.
bool ChestRewardsGameState::EndsWithAds(const OpenedChest& opened) const {
    const sdk::Config* config = _sdk ? _sdk->GetConfig() : nullptr;
    return config && config->interstitialParameters.enabled &&
           _levels.LevelId() >= config->interstitialParameters.rankStart &&
           Has(opened.options, definitions::RewardViewOptions::ShowAds);
}

// Going back to the farm turns the sound on again, so the advertisement starts after that.
void ChestRewardsGameState::Collect(bool endsWithAds) {
    _history.GoBackFrom(*this);
    if (endsWithAds) {
        _ads.ShowQuestAds("after_chest");
    }
}

void ChestRewardsGameState::OnExit() { _mediator.Close(); }

}  // namespace chests

template<>
Type Describe<chests::ChestRewardsGameState>() {
    return Class<chests::ChestRewardsGameState>("Chests.ChestRewardsGameState")
        .Needs<chests::ChestOpenMediator, states::IGameStateHistoryController, economy::IAdsController,
               economy::LevelsService, Maybe<sdk::IPlatformSDK>>();
}
