#pragma once

#include "shell/ViewContainer.h"

#include <string_view>

class Loop;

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

// Shows one tab of the shop after another; the first one is chosen by ShopGameState. A tab is filled anew
// only when it is opened, and when something was bought, vanished or became free again.
class ShopMediator {
public:
    ShopMediator(Lifetime& life, shell::ViewContainer<ShopView> view, ShopCards& cards, ShopSale& sale,
                 ShopBadgeMediator& badges, ui::GatherFxController& fx, Loop& loop);

    // Another tab if there is nothing in this one.
    void Open(definitions::ShopType tab);
    // Scrolls to where gems, pies or whatever else the player lacks are sold.
    void Open(std::string_view category);
    definitions::ShopType Tab() const { return _tab; }

    bool HasVisibleItems(definitions::ShopType tab) const;

    void Update();  // once a frame while the shop is open

private:
    void RefillOpenTab();
    void ShowTab();
    void Sold(const definitions::ShopItemModel& item);

    shell::ViewContainer<ShopView> _view;
    ShopCards& _cards;
    ShopBadgeMediator& _badges;
    ui::GatherFxController& _fx;
    Loop& _loop;

    bool _isBuilt = false;
    definitions::ShopType _tab{};
};

}  // namespace shop
