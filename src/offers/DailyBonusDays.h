#pragma once

#include "shell/ViewContainer.h"

namespace definitions {
struct DailyBonusDef;
}
namespace economy {
class IPurchaseTracker;
}
namespace foundation {
class TimeCheatPrevention;
}
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
}

namespace offers {

class DailyBonusView;

// The cycle of daily presents, counted from 0: which one comes next, and when: at midnight UTC. Players who
// miss a day go on where they were.
class DailyBonusDays {
public:
    DailyBonusDays(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                   const foundation::TimeCheatPrevention& time, economy::IPurchaseTracker& purchases,
                   shell::ViewContainer<DailyBonusView> view)
        : _game(game), _definitions(definitions), _time(time), _purchases(purchases), _view(view) {}

    void Begin();  // starts with the first present, today, unless it has begun
    bool IsReady() const;

    int Count() const;  // at most as many as the window has places for
    int Today() const;
    const definitions::DailyBonusDef& BonusOf(int day) const;

    void Collect();  // today's, and the next is ready tomorrow

private:
    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const foundation::TimeCheatPrevention& _time;
    economy::IPurchaseTracker& _purchases;
    shell::ViewContainer<DailyBonusView> _view;
};

}  // namespace offers
