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

// The income boost: for a video it multiplies the income of all buildings for a while. Each further video
// that is watched while it runs makes it stronger, up to the third, the maximum, and lets its time begin
// anew.
class IncomeBoostController final : public world::ILevelStart {
public:
    static constexpr const char* adBoosterId = "AdIncomeBooster";

    IncomeBoostController(Lifetime& life, const world::EcsWorlds& worlds, world::GameWorld& game,
                          const shell::DefinitionsHolder& definitions, const LevelsService& levels,
                          IPurchaseTracker& purchases, Maybe<INotices> notices);

    // Begins again with the first tier when the boost has run out. Whoever shows the boost calls it first.
    Promise<> Initialize() override;

    Promise<Deal> ShowIncomeBoosterAd();  // grants the next tier, but only for a video

    int AdBoostViewCount() const;        // of the boost that runs
    std::string AdBoosterAdsId() const;  // the place of the next video
    float TimeLeft() const;              // in seconds

    const definitions::BoosterDef& GetCurrentBoosterModel(int adBoosterViewCount) const;
    static int GetCurrentBoosterMultiplier(int adBoosterViewCount);  // as it is promised to players

    void Propose();  // the next video is on the screen

    // That video was offered: for which place, and in which town.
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
