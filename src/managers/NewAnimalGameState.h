#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class Clock;

namespace shell {
class DefinitionsHolder;
class ISoundController;
}  // namespace shell

namespace ui {
class CameraMove;
class CameraZoom;
}  // namespace ui

namespace world {
class GameWorld;
}

namespace managers {

class ManagersItemViewFactory;
class UpgradeManagerNoticeView;

// Zooms in on a farm to show its animals change. Entered with the farm, or with the animal's card that
// brought the change. It always ends by itself; the player can only end it sooner.
class NewAnimalGameState final : public states::IGameState, public shell::IPayloadedState<Entity> {
public:
    static constexpr Traits traits = FullScreenWindow | DisablePause | IgnoreInHistory;

    NewAnimalGameState(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                       states::IGameStateHistoryController& history,
                       shell::ViewContainer<UpgradeManagerNoticeView> notice, ui::CameraMove& move,
                       ui::CameraZoom& zoom, const ManagersItemViewFactory& cards,
                       shell::ISoundController& sounds, Clock& clock);

    // Forced: even if the tutorial hasn't got that far.
    bool CheckIsAvailableEnterForBuilding(Entity building, bool isForcedAnimation) const;
    bool CheckIsAvailableEnterForManager(Entity manager, bool isForcedAnimation) const;

    void Release(Entity animal);  // its farm gets its new look, even if the camera isn't there

    void OnEnter(Entity buildingOrManager) override;
    void OnExit() override;

private:
    bool CanPlay() const;
    Promise<> Play();
    Promise<> LookAtAnimals();
    Promise<> Return();
    Promise<> Watch(double seconds);
    void ReleaseAnimals();

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    states::IGameStateHistoryController& _history;
    shell::ViewContainer<UpgradeManagerNoticeView> _notice;
    ui::CameraMove& _move;
    ui::CameraZoom& _zoom;
    const ManagersItemViewFactory& _cards;
    shell::ISoundController& _sounds;
    Clock& _clock;
    Entity _building;
    Entity _manager;
    Deferred<> _skipped;
    bool _isNear = false;
};

}  // namespace managers
