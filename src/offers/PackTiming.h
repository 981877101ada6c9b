#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Needs.h"

#include <string>

namespace foundation {
class TimeCheatPrevention;
}

namespace shop {
struct OfferNews;
}

namespace states {
class Interruptions;
}

namespace world {
class GameWorld;
}

namespace offers {

// When a pack, which is sold for real money, may come forward by itself. Each is named by its entry in the
// shop, and by the manager it was made for. The time when the player last saw each of them is saved.
class PackTiming {
public:
    PackTiming(Lifetime& life, world::GameWorld& game, const foundation::TimeCheatPrevention& time,
               Later<states::Interruptions> interruptions, shop::OfferNews& news);

    bool MayCome(const std::string& pack) const;
    bool MayAnswer(const std::string& pack) const;      // when the player lacked what it holds
    bool HasLastChance(const std::string& pack) const;  // now that its time is over

    Lifetime& life;

private:
    double Since(DateTime seen) const;
    double SinceSeen(const std::string& pack) const;
    double SinceAnySeen() const;

    world::GameWorld& _game;
    const foundation::TimeCheatPrevention& _time;
    Later<states::Interruptions> _interruptions;
};

}  // namespace offers
