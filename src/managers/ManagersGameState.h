#pragma once

#include "engine/core/Needs.h"
#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"
#include "world/ILevelStart.h"

#include <utility>
#include <vector>

namespace economy {
class LevelsService;
}

namespace world {
class GameWorld;
}

namespace managers {

class ManagersItemViewFactory;
class ManagersView;
class ShopManagerItemView;

// The list of all managers. Its cards are made once, when the level starts, and stay.
class ManagersGameState final : public states::IGameState,
                                public shell::IEnterState,
                                public shell::IUiWindowState,
                                public world::ILevelStart {
public:
    static constexpr Traits traits = FullScreenWindow | PersistentState;

    ManagersGameState(world::GameWorld& game, shell::ViewContainer<ManagersView> view,
                      ManagersItemViewFactory& cards, states::IGameStateHistoryController& history,
                      const economy::LevelsService& levels);

    void AfterSystems() override;

    void OnEnter() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }
    void SpawnNewViews();
    void UpdateCards();
    bool IsHere(Entity manager) const;
    bool IsSpawned(Entity manager) const;

    world::GameWorld& _game;
    shell::ViewContainer<ManagersView> _view;
    ManagersItemViewFactory& _cards;
    states::IGameStateHistoryController& _history;
    const economy::LevelsService& _levels;
    std::vector<std::pair<Entity, ShopManagerItemView*>> _spawned;
};

}  // namespace managers
