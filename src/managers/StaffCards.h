#pragma once

#include "engine/core/Signal.h"
#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"

#include <utility>
#include <vector>

namespace economy {
class LevelsService;
}

namespace foundation {
class ObjectPool;
}

namespace world {
class GameWorld;
}

namespace managers {

class BuildingManagersView;
class ManagersItemViewFactory;
class ShopManagerItemView;

// The cards of all who work for one building.
class StaffCards {
public:
    StaffCards(shell::ViewContainer<BuildingManagersView> view, ManagersItemViewFactory& factory,
               foundation::ObjectPool& pool, world::GameWorld& game, const economy::LevelsService& levels)
        : _view(view), _factory(factory), _pool(pool), _game(game), _levels(levels) {}

    // Called when the window opens again, so that the old cards don't vanish before it does.
    void Clear();
    ShopManagerItemView* ShowAutomationManager(Entity manager);  // null when there is no such manager
    void ShowOthers(Entity building);

    Signal<>& Changed();  // raised when the cards need an Update
    void Update();

private:
    ShopManagerItemView* Show(Entity manager, Object& place);

    shell::ViewContainer<BuildingManagersView> _view;
    ManagersItemViewFactory& _factory;
    foundation::ObjectPool& _pool;
    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    std::vector<std::pair<Entity, Ref<ShopManagerItemView>>> _shown;
};

}  // namespace managers
