#pragma once

#include "chests/ChestRewardsGameState.h"
#include "engine/core/Promise.h"
#include "engine/core/Turns.h"
#include "engine/entity/Entity.h"

#include <deque>

namespace definitions {
struct PackReward;
}
namespace notices {
class RewardMemory;
class RewardNoticeController;
}  // namespace notices
namespace states {
class GameStateMachine;
class PauseOverlayGameStateMachine;
}  // namespace states
namespace world {
class GameWorld;
}

namespace chests {

class ChestPayout;

// Gives players what is in their chests, and shows the chests one after another as soon as there is a farm to
// come back to: a chest may be given while the town is still being opened. The counters leave out what is in
// a chest until it has been shown.
class ChestOpener final : public ITick {
public:
    using Chest = std::shared_ptr<const definitions::ChestReward>;

    ChestOpener(Lifetime& scopeLife, world::GameWorld& game, ChestPayout& payout,
                notices::RewardMemory& memory, notices::RewardNoticeController& notices,
                states::GameStateMachine& screens, states::PauseOverlayGameStateMachine& pauses,
                ChestOpenMediator& opening);

    // When this returns, the player has the contents and they are saved. It throws when there was nothing to
    // give. The promise is done when the player has left the chest.
    Promise<> Open(Chest chest, Entity context, definitions::RewardViewOptions options);

    // Opens a chest that was given in a run that ended before the player saw it.
    void ShowMissed(std::shared_ptr<const definitions::PackReward> contents);

    bool IsOpen() const;
    bool HasWaiting() const { return !_waiting.empty(); }

    void OnTick(float seconds) override;

    Lifetime& life;

private:
    struct Given {
        OpenedChest chest;
        definitions::Reward contents;      // as RewardMemory holds them
        definitions::RewardList surprise;  // what the counters don't show yet
        Deferred<> seen;
    };

    void AnnounceManagers(const definitions::RewardList& rewards);
    bool CanShow() const;
    Promise<> ShowNext();
    void EndSurprise();  // of the chest that is open, or was last
    void TellCounters();

    world::GameWorld& _game;
    ChestPayout& _payout;
    notices::RewardMemory& _memory;
    notices::RewardNoticeController& _notices;
    states::GameStateMachine& _screens;
    states::PauseOverlayGameStateMachine& _pauses;
    std::deque<Given> _waiting;
    definitions::Reward _unseen;  // of the chest that is open
    definitions::RewardList _surprise;
    float _farmSeen = 0;  // for how many seconds, since the town was entered
};

}  // namespace chests
