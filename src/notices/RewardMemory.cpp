#include "notices/RewardMemory.h"

#include "chests/ChestOpener.h"
#include "definitions/Rewards.h"
#include "economy/ISaver.h"
#include "economy/NoticeModels.h"
#include "notices/RewardNoticeController.h"
#include "tutorial/ITutorial.h"
#include "world/Chests.h"
#include "world/EcsWorlds.h"
#include "world/Queries.h"

#include <algorithm>
#include <utility>

namespace notices {

using definitions::Reward;
using definitions::RewardList;

void RewardMemory::AfterSystems() { TellOfMissed(); }

// Waits for the end of a lesson, because news that comes during a lesson is dropped. So is all news before
// the tutorial is passed.
Promise<> RewardMemory::TellOfMissed() {
    co_await _tutorial.StepsFinished();
    const RewardList missed = world::ValueOf<world::UnseenRewards>(_game);
    _game.Replace<world::UnseenRewards>();
    for (const Reward& reward : missed) {
        const auto pack = std::dynamic_pointer_cast<const definitions::PackReward>(reward);
        if (auto cards = std::dynamic_pointer_cast<const definitions::ManagersCardReward>(reward)) {
            _notices->AddToQueue(economy::ManagerNoticeModel{std::move(cards), true});
        } else if (!pack || !pack->IsShowViaChest()) {
            _notices->AddToQueue(reward);
        } else if (_tutorial.IsPassed() && !pack->rewards.empty()) {
            _chests->ShowMissed(pack);
        }
    }
}

void RewardMemory::Add(Reward reward) {
    RewardList all = world::ValueOf<world::UnseenRewards>(_game);
    all.push_back(std::move(reward));
    _game.Replace<world::UnseenRewards>(std::move(all));
}

// Saved at once, so that the player doesn't read about it twice.
void RewardMemory::Remove(const RewardList& seen) {
    RewardList all = world::ValueOf<world::UnseenRewards>(_game);
    if (std::erase_if(all, [&seen](const Reward& one) { return std::ranges::count(seen, one) > 0; }) > 0) {
        _game.Replace<world::UnseenRewards>(std::move(all));
        _saver->Save(false);
    }
}

}  // namespace notices

template<>
Type Describe<notices::RewardMemory>() {
    return Class<notices::RewardMemory>("Notices.RewardMemory")
        .Is<world::ILevelStart>()
        .Needs<Lifetime, world::GameWorld, Later<economy::ISaver>, Later<notices::RewardNoticeController>,
               Later<chests::ChestOpener>, tutorial::ITutorial>();
}
