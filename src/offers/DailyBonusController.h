#pragma once

#include "engine/core/Phase.h"
#include "offers/IDailyBonus.h"
#include "shell/ViewContainer.h"

class Clock;
class IDeviceClock;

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
class IAssetProvider;
}  // namespace shell
namespace tutorial {
class ITutorial;
}
namespace world {
class GameWorld;
}

namespace offers {

class DailyBonusView;

// A present for each day on which the player comes, in a cycle. The next one is ready from midnight of the
// universal time on.
class DailyBonusController final : public IDailyBonus {
public:
    DailyBonusController(Lifetime& life, world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                         const foundation::TimeCheatPrevention& time, const IDeviceClock& deviceClock,
                         const tutorial::ITutorial& tutorial, economy::IPurchaseTracker& purchases,
                         shell::IAssetProvider& assets, shell::ViewContainer<DailyBonusView> view,
                         Clock& clock);

    bool IsReady() const override;
    Promise<> Offer() override;
    void Hide() override;

    Lifetime& life;

private:
    int DailyBonusesCount() const;
    int Today() const;  // the place of the next present in the cycle
    const definitions::DailyBonusDef& BonusOf(int day) const;
    void OpenWindow();
    Promise<> Claim(Lifetime& visit);
    void CollectItem();

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const foundation::TimeCheatPrevention& _time;
    const IDeviceClock& _deviceClock;
    const tutorial::ITutorial& _tutorial;
    economy::IPurchaseTracker& _purchases;
    shell::IAssetProvider& _assets;
    shell::ViewContainer<DailyBonusView> _view;
    Clock& _clock;
    Phase _visit;
    Deferred<> _closed;
    bool _noticeFollows = false;  // about the present; a chest opens instead
};

}  // namespace offers
