#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"

#include <deque>

class Clock;

namespace definitions {
struct ManagerModel;
}

namespace economy {
class LevelsService;
}

namespace notices {
class RewardNoticeController;
}

namespace states {
class GameStateMachine;
}

namespace ui {
class CameraMove;
}

namespace world {
class GameWorld;
}

namespace managers {

class ManagersItemViewFactory;
class UpgradeManagerNoticeView;

// Shows a manager's new factor at its farm, with all else in the dark, one farm at a time. Each promise is
// done at once when there is nothing to show.
class UpgradeManagerFxController {
public:
    UpgradeManagerFxController(Lifetime& life, world::GameWorld& game, const economy::LevelsService& levels,
                               states::GameStateMachine& machine,
                               shell::ViewContainer<UpgradeManagerNoticeView> notice, ui::CameraMove& camera,
                               const ManagersItemViewFactory& cards, Clock& clock,
                               Later<notices::RewardNoticeController> notices);

    // Cuts earlier effects short, as a tap does.
    Promise<> ShowManagerUpgradeFarmFx(Entity manager, float prevMultiplier, float currentMultiplier);
    Promise<> ShowAfterOthers(Entity manager, float prevMultiplier, float currentMultiplier);
    Promise<> Finished();  // all effects that were asked for

    Lifetime& life;

private:
    struct Effect {
        const definitions::ManagerModel* manager;
        Entity building;
        float prevMultiplier;
        float currentMultiplier;
        bool isSkipped = false;
    };

    Entity FindBuilding(Entity manager) const;  // none where nothing may be shown
    void SkipAll();
    Promise<> PlayNext(Promise<> before);
    Promise<> Play(const Effect& effect);
    Promise<> GiveScreenBack();
    bool IsFollowed() const;
    Promise<> ShowFactors(const Effect& effect);
    Promise<> WaitUnlessSkipped(const Effect& effect, double seconds);

    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    states::GameStateMachine& _machine;
    shell::ViewContainer<UpgradeManagerNoticeView> _notice;
    ui::CameraMove& _camera;
    const ManagersItemViewFactory& _cards;
    Clock& _clock;
    Later<notices::RewardNoticeController> _notices;

    std::deque<Effect> _queue;  // the first is on the screen, or comes next
    Promise<> _last;
};

}  // namespace managers
