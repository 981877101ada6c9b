#pragma once

#include "economy/IPurchaseTracker.h"
#include "engine/core/Needs.h"
#include "shell/DelayedButtonHandler.h"
#include "shell/PriceDelay.h"
#include "shell/ViewContainer.h"
#include "shop/OfferNews.h"
#include "states/IGameState.h"

#include <optional>

namespace economy {
class LevelsService;
}

namespace world {
class GameWorld;
}

namespace shop {

class ShopPackMediator;
class ShopPackView;

// The player looks into a pack and can buy it.
class ShopPackGameState final : public states::IGameState,
                                public shell::IEnterState,
                                public shell::IPayloadedState<ShopPackPayload>,
                                public shell::IUiWindowState,
                                public states::IUpdatable {
public:
    static constexpr Traits traits = FullScreenWindow | DiscardPayload;

    ShopPackGameState(ShopPackMediator& pack, shell::ViewContainer<ShopPackView> view,
                      economy::IPurchaseTracker& purchases, const economy::LevelsService& levels,
                      const world::GameWorld& game, states::IGameStateHistoryController& history,
                      OfferNews& news, Clock& clock, const Touch& touch, Stage& stage);

    void OnEnter(ShopPackPayload payload) override;
    void OnEnter() override;  // back from a window over it: the same pack
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void Update() override;

private:
    void GoBack();
    bool Open();
    void Bind(bool isClosedAtOnce);
    void Close();
    void Buy();
    void Leave(const definitions::ShopItemModel& bought);
    OfferNews::Offer About(const ShopPackPayload& payload) const;

    ShopPackMediator& _pack;
    shell::ViewContainer<ShopPackView> _view;
    economy::IPurchaseTracker& _purchases;
    const economy::LevelsService& _levels;
    const world::GameWorld& _game;
    states::IGameStateHistoryController& _history;
    OfferNews& _news;
    shell::DelayedButtonHandler _closeButton;
    shell::PriceDelay _buyButton;

    ShopPackPayload _payload;  // empty once the pack is sold
    std::optional<Promise<economy::Deal>> _purchase;
    bool _lastCallShowed = false;
};

}  // namespace shop
