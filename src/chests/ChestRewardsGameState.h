#pragma once

#include "definitions/IReward.h"
#include "engine/core/Needs.h"
#include "states/IGameState.h"

namespace definitions {
struct ChestReward;
}
namespace economy {
class IAdsController;
class LevelsService;
}  // namespace economy
namespace sdk {
class IPlatformSDK;
}

namespace chests {

class ChestOpenMediator;

struct OpenedChest {
    std::shared_ptr<const definitions::ChestReward> chest;
    definitions::RewardList rewards;  // which the player already has
    definitions::RewardViewOptions options{};
};

// The player opens a chest and takes out the cards. There is no way back before the last one. An
// advertisement may follow; the player is told so beforehand.
class ChestRewardsGameState final : public states::IGameState, public shell::IPayloadedState<OpenedChest> {
public:
    static constexpr Traits traits = IgnoreInHistory;

    ChestRewardsGameState(ChestOpenMediator& mediator, states::IGameStateHistoryController& history,
                          economy::IAdsController& ads, const economy::LevelsService& levels,
                          Maybe<sdk::IPlatformSDK> sdk)
        : _mediator(mediator), _history(history), _ads(ads), _levels(levels), _sdk(sdk) {}

    void OnEnter(OpenedChest opened) override;
    void OnExit() override;

private:
    bool EndsWithAds(const OpenedChest& opened) const;
    void Collect(bool endsWithAds);

    ChestOpenMediator& _mediator;
    states::IGameStateHistoryController& _history;
    economy::IAdsController& _ads;
    const economy::LevelsService& _levels;
    Maybe<sdk::IPlatformSDK> _sdk;
};

}  // namespace chests
