#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/entity/Entity.h"
#include "world/ILevelStart.h"

#include <string>

class Group;

namespace definitions {
struct BoosterDef;
enum class EventPlacementType;
}  // namespace definitions
namespace shell {
class DefinitionsHolder;
}
namespace world {
class EcsWorlds;
class GameWorld;
}  // namespace world

namespace economy {

class INotices;
class IPurchaseTracker;
class LevelsService;
enum class Deal;

// The income boost: a video multiplies the income of all buildings for a while. Each further video that is
// watched while the boost runs restarts its time and, up to the third, makes it stronger.
class IncomeBoostController final : public world::ILevelStart {
public:
    static constexpr const char* adBoosterId = "AdIncomeBooster";

    IncomeBoostController(Lifetime& life, const world::EcsWorlds& worlds, world::GameWorld& game,
                          const shell::DefinitionsHolder& definitions, const LevelsService& levels,
                          IPurchaseTracker& purchases, Maybe<INotices> notices);

    void AfterSystems() override { Initialize(); }

    // Returns to the first tier when the boost has run out. Call it before showing the boost.
    void Initialize();

    Promise<Deal> ShowIncomeBoosterAd();  // grants the next tier in return for a video

    int AdBoostViewCount() const;        // of the running boost
    std::string AdBoosterAdsId() const;  // the place of the next video
    float TimeLeft() const;              // in seconds

    const definitions::BoosterDef& GetCurrentBoosterModel(int adBoosterViewCount) const;
    static int GetCurrentBoosterMultiplier(int adBoosterViewCount);  // as it is promised to players

    void Propose();  // call it when the next video is offered

    // The next video was offered: its place, the town and the kind of town.
    Signal<std::string, int, definitions::EventPlacementType> proposalAds;

    Lifetime& life;

private:
    Entity FindBooster() const;
    void CountVideo(int views, int multiplier);

    const world::EcsWorlds& _worlds;
    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const LevelsService& _levels;
    IPurchaseTracker& _purchases;
    Maybe<INotices> _notices;
    Group& _boosters;
};

}  // namespace economy
