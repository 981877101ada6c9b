#pragma once

#include "chests/IRewardCards.h"
#include "engine/core/Needs.h"
#include "engine/entity/Entity.h"

class Localisation;

namespace economy {
class LevelsService;
}
namespace foundation {
class ObjectPool;
}
namespace managers {
class IManagerCards;
}
namespace shell {
class DefinitionsHolder;
class IAssetProvider;
}  // namespace shell
namespace world {
class GameWorld;
}

namespace chests {

class CollectionItemView;
class CurrencyItemViewFactory;
class RewardItemView;

// Makes a card for each reward that has one: with its back for chests, or only its face. Each belongs to the
// caller, who gives it back to the pool.
class RewardItemViewFactory final : public IRewardCards {
public:
    RewardItemViewFactory(CurrencyItemViewFactory& currencies, const shell::DefinitionsHolder& definitions,
                          shell::IAssetProvider& assets, foundation::ObjectPool& pool,
                          const Localisation& texts, world::GameWorld& game,
                          const economy::LevelsService& levels, Maybe<managers::IManagerCards> managers)
        : _currencies(currencies),
          _definitions(definitions),
          _assets(assets),
          _pool(pool),
          _texts(texts),
          _game(game),
          _levels(levels),
          _managers(managers) {}

    bool HasCard(const definitions::IReward& reward) const;

    RewardItemView& GetRewardCard(Entity manager, Object& parent);
    RewardItemView& GetRewardCard(const definitions::IReward& reward, Object& parent);

    CollectionItemView& GetCollectionItemView(int itemId, Object& parent);
    void SetCollectionItem(CollectionItemView& view, int itemId) const;

    Object* SpawnReward(const definitions::IReward& reward, Object& parent) override;

private:
    Object* SpawnFace(const definitions::IReward& reward, Object& parent);
    RewardItemView& NewCard(Object& parent);

    CurrencyItemViewFactory& _currencies;
    const shell::DefinitionsHolder& _definitions;
    shell::IAssetProvider& _assets;
    foundation::ObjectPool& _pool;
    const Localisation& _texts;
    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    Maybe<managers::IManagerCards> _managers;
};

}  // namespace chests
