#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Signal.h"
#include "managers/IManagerCards.h"

class Group;
class Localisation;

namespace definitions {
struct ManagerModel;
}

namespace economy {
class LevelsService;
}

namespace foundation {
class ObjectPool;
}

namespace scene {
class BuildingResourceController;
}

namespace shell {
class IAssetProvider;
}

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace managers {

class ShopManagerItemView;

// Makes the cards of managers and fills them. They go back to the pool when their user is done with them.
class ManagersItemViewFactory final : public IManagerCards {
public:
    ManagersItemViewFactory(Lifetime& scopeLife, world::GameWorld& game, const economy::LevelsService& levels,
                            const scene::BuildingResourceController& resources, const Localisation& texts,
                            shell::IAssetProvider& assets, foundation::ObjectPool& pool,
                            Later<states::GameStateMachine> machine);

    // A tap on the card opens the manager's window, which DetailedManagerMediator fills, even if the player
    // has no such card yet. Null, and logged, when there is no such manager.
    ShopManagerItemView* GetManagerView(Entity manager, Object& parent, bool enableUpgrades);
    void UpdateViewInstance(ShopManagerItemView& view, Entity manager);

    // Something on the managers' cards has changed: a window that shows them updates them.
    Signal<> cardsChanged;

    std::string PictureOf(const definitions::ManagerModel& manager) const;

    Object* SpawnManager(Entity manager, Object& parent) override;
    Object* SpawnCards(const definitions::ManagersCardReward& cards, Object& parent) override;

    Lifetime& life;

private:
    void Follow(Group& changing);
    std::string PictureOfGoods(const definitions::ManagerModel& manager) const;  // "" for none
    void ShowCollection(ShopManagerItemView& view, Entity manager);

    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const scene::BuildingResourceController& _resources;
    const Localisation& _texts;
    shell::IAssetProvider& _assets;
    foundation::ObjectPool& _pool;
    Later<states::GameStateMachine> _machine;
};

}  // namespace managers
