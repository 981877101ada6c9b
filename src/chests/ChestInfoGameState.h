#pragma once

#include "definitions/Shop.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

namespace definitions {
struct ChestReward;
}
namespace economy {
class IPurchaseTracker;
}
namespace shop {
class ShopSale;
}
namespace world {
class GameWorld;
}

namespace chests {

class ChestInfoController;
class ChestInfoView;

// A chest, and the town where it will be opened.
struct ChestOfTown {
    std::shared_ptr<const definitions::ChestReward> chest;
    int town = 0;
};

// The player looks into a chest, and can buy it when the shop has it for sale.
class ChestInfoGameState final
    : public states::IGameState,
      public states::IUpdatable,
      public shell::IPayloadedState<std::shared_ptr<const definitions::ChestReward>>,
      public shell::IPayloadedState<ChestOfTown>,
      public shell::IPayloadedState<std::shared_ptr<const definitions::ShopItemModel>> {
public:
    static constexpr Traits traits = IgnoreInHistory;

    ChestInfoGameState(ChestInfoController& controller, shell::ViewContainer<ChestInfoView> view,
                       states::IGameStateHistoryController& history, economy::IPurchaseTracker& purchases,
                       shop::ShopSale& sale, world::GameWorld& game)
        : _controller(controller),
          _view(view),
          _history(history),
          _purchases(purchases),
          _sale(sale),
          _game(game) {}

    void OnEnter(std::shared_ptr<const definitions::ChestReward> chest) override;
    void OnEnter(ChestOfTown later) override;
    void OnEnter(std::shared_ptr<const definitions::ShopItemModel> item) override;
    void OnExit() override;
    void Update() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }
    void Buy(const definitions::ShopItemModel& item);

    ChestInfoController& _controller;
    shell::ViewContainer<ChestInfoView> _view;
    states::IGameStateHistoryController& _history;
    economy::IPurchaseTracker& _purchases;
    shop::ShopSale& _sale;
    world::GameWorld& _game;
};

}  // namespace chests
