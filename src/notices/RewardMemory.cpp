#include "notices/RewardMemory.h"

#include "economy/ISaver.h"
#include "notices/RewardNoticeController.h"
#include "tutorial/ITutorial.h"
#include "world/Chests.h"
#include "world/EcsWorlds.h"
#include "world/Queries.h"

#include <utility>

namespace notices {

using definitions::Reward;
using definitions::RewardList;

Promise<> RewardMemory::Initialize() {
    TellOfMissed();
    return {};
}

// While a lesson goes on, news would be dropped.
Promise<> RewardMemory::TellOfMissed() {
    co_await _tutorial.StepsFinished();
    const RewardList missed = world::ValueOf<world::UnseenRewards>(_game);
    _game.Replace<world::UnseenRewards>();
    for (const Reward& reward : missed) {
        _notices->AddToQueue(reward);
    }
}

void RewardMemory::Add(Reward reward) {
    RewardList all = world::ValueOf<world::UnseenRewards>(_game);
    all.push_back(std::move(reward));
    _game.Replace<world::UnseenRewards>(std::move(all));
}

// Saved at once: nobody reads of it twice.
void RewardMemory::Remove(const Reward& seen) {
    RewardList all = world::ValueOf<world::UnseenRewards>(_game);
    if (std::erase(all, seen) > 0) {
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
               tutorial::ITutorial>();
}
