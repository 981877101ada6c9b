#pragma once

#include "engine/core/Phase.h"
#include "offers/IDailyBonus.h"
#include "shell/ViewContainer.h"

class Clock;

namespace shell {
class IAssetProvider;
}
namespace tutorial {
class ITutorial;
}
namespace world {
class GameWorld;
}

namespace offers {

class DailyBonusDays;
class DailyBonusView;

// Shows the presents of the coming days, and gives the player today's.
class DailyBonusController final : public IDailyBonus {
public:
    DailyBonusController(Lifetime& scopeLife, DailyBonusDays& days, const world::GameWorld& game,
                         const tutorial::ITutorial& tutorial, shell::IAssetProvider& assets,
                         shell::ViewContainer<DailyBonusView> view, Clock& clock)
        : life(scopeLife),
          _days(days),
          _game(game),
          _tutorial(tutorial),
          _assets(assets),
          _view(view),
          _clock(clock) {}

    bool IsReady() const override;
    Promise<> Offer() override;
    void Hide() override;

    Lifetime& life;

private:
    void OpenWindow();
    Promise<> Claim(Lifetime& visit);

    DailyBonusDays& _days;
    const world::GameWorld& _game;
    const tutorial::ITutorial& _tutorial;
    shell::IAssetProvider& _assets;
    shell::ViewContainer<DailyBonusView> _view;
    Clock& _clock;
    Phase _visit;
    Deferred<> _closed;
    bool _noticeFollows = false;  // about the present; a chest opens instead
};

}  // namespace offers
