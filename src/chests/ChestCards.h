#pragma once

#include "definitions/IReward.h"
#include "engine/core/Geometry.h"
#include "shell/ViewContainer.h"

#include <span>
#include <vector>

class Views;

namespace definitions {
enum class ManagerCardType;
struct ManagersCardReward;
}  // namespace definitions
namespace foundation {
class ObjectPool;
}
namespace shell {
class IAssetProvider;
}
namespace world {
class GameWorld;
}

namespace chests {

class ChestView;
class RewardItemView;
class RewardItemViewFactory;

// The cards that fly out of an open chest.
class ChestCards {
public:
    ChestCards(shell::ViewContainer<ChestView> view, RewardItemViewFactory& factory, world::GameWorld& game,
               shell::IAssetProvider& assets, foundation::ObjectPool& pool, Views& views)
        : _view(view), _factory(factory), _game(game), _assets(assets), _pool(pool), _views(views) {}

    // Leaves out rewards without a card, so that pages are full.
    definitions::RewardList InOrder(const definitions::RewardList& rewards) const;

    void Prepare(std::span<const definitions::Reward> rewards);  // replaces the former cards
    std::size_t Count() const { return _cards.size(); }
    void Reveal(std::size_t card, Vec2 target);
    void Recycle();

private:
    int OrderOf(const definitions::IReward& reward) const;
    definitions::ManagerCardType TypeOfCard(const definitions::ManagersCardReward& cards) const;
    RewardItemView& Spawn(const definitions::IReward& reward);

    shell::ViewContainer<ChestView> _view;
    RewardItemViewFactory& _factory;
    world::GameWorld& _game;
    shell::IAssetProvider& _assets;
    foundation::ObjectPool& _pool;
    Views& _views;
    std::vector<Ref<RewardItemView>> _cards;
};

}  // namespace chests
