#pragma once

#include "shell/PriceDelay.h"
#include "shell/ViewContainer.h"

#include <string_view>

class Loop;
class Stage;

namespace definitions {
enum class ShopType;
struct ShopItemModel;
}  // namespace definitions

namespace ui {
class GatherFxController;
}

namespace shop {

class ShopBadgeMediator;
class ShopCards;
class ShopSale;
class ShopView;

// Shows the tabs of the shop, one at a time; ShopGameState chooses the first. A tab is refilled only when it
// is opened, and when something is bought, vanishes or can be taken again.
class ShopMediator {
public:
    ShopMediator(Lifetime& scopeLife, shell::ViewContainer<ShopView> view, ShopCards& cards, ShopSale& sale,
                 ShopBadgeMediator& badges, ui::GatherFxController& fx, Loop& loop, Clock& clock,
                 Stage& stage);

    // Opens another tab if this one is empty.
    void Open(definitions::ShopType tab);
    // Scrolls to where gems, pies or whatever else the player lacks are sold.
    void Open(std::string_view category);
    definitions::ShopType Tab() const { return _tab; }

    bool HasVisibleItems(definitions::ShopType tab) const;

    void Update();  // once a frame while the shop is open

    Lifetime& life;

private:
    void RefillOpenTab();
    void ShowTab();
    void Sold(const definitions::ShopItemModel& item);

    shell::ViewContainer<ShopView> _view;
    ShopCards& _cards;
    ShopBadgeMediator& _badges;
    ui::GatherFxController& _fx;
    Loop& _loop;
    shell::PriceDelay _moneyPrices;

    bool _isBuilt = false;
    definitions::ShopType _tab{};
};

}  // namespace shop
