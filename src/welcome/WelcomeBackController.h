#pragma once

#include "definitions/Prices.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <string>

namespace definitions {
struct GlobalConstants;
enum class EventPlacementType;
}  // namespace definitions

namespace economy {
class INotices;
class IPurchaseTracker;
class LevelsService;
enum class Deal;
}  // namespace economy

namespace shell {
class DefinitionsHolder;
}

namespace world {
class GameWorld;
struct UnclaimedIncome;
}  // namespace world

namespace welcome {

// Pays out what was earned during an absence: as it is, or multiplied for a video or gems. It can be taken
// only once. A payment that fails changes nothing. WelcomeBackEcsController calculates how much it was.
class WelcomeBackController {
public:
    WelcomeBackController(Lifetime& life, world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                          const economy::LevelsService& levels, economy::IPurchaseTracker& purchases,
                          Maybe<economy::INotices> notices);

    // The earnings stay unclaimed until the player takes them, even if they leave the game first. Null
    // withdraws what was offered before.
    void Offer(std::shared_ptr<const world::UnclaimedIncome> earned);
    bool IsOffering() const { return _offered != nullptr; }  // false once it was claimed

    std::shared_ptr<const world::UnclaimedIncome> Unclaimed() const;  // of this and earlier absences, or null

    Promise<economy::Deal> GetBaseIncome();
    Promise<economy::Deal> ProcessVideoReward();
    Promise<economy::Deal> ProcessAnotherReward();

    const definitions::Price& VideoPrice() const { return _rewardedVideoPrice; }
    const definitions::Price& AnotherPrice() const;
    int VideoMultiplier() const;
    int AnotherMultiplier() const;

    // The player wants more than was earned: the place, the reward, and the town. The reward is the kind of
    // town for a video, and a picture for an offer.
    Signal<std::string, std::string, int, definitions::EventPlacementType> rewardClicked;
    void WantsMore(std::string reward);
    Signal<std::string, BigInt> rewardGet;  // the place and the coins; only when they were multiplied

    Lifetime& life;

private:
    Promise<economy::Deal> ProcessReward(definitions::Price price, int multiplier);
    void PayOut(const world::UnclaimedIncome& earned, int multiplier);
    void ApplyUniqueReward(double goods);

    world::GameWorld& _game;
    const definitions::GlobalConstants& _constants;
    const economy::LevelsService& _levels;
    economy::IPurchaseTracker& _purchases;
    Maybe<economy::INotices> _notices;
    const definitions::Price _rewardedVideoPrice;
    std::shared_ptr<const world::UnclaimedIncome> _offered;
};

}  // namespace welcome
