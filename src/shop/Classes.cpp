#include "shop/Classes.h"

#include "engine/core/Type.h"

namespace shop {

class DynamicShopPackItemView;
class DynamicShopPackListView;
class IAPStroberView;
class OfferChestItemView;
class PurchaseRestorer;
class ShopCategoryButton;
class ShopCategoryView;
class ShopChestItemView;
class ShopCollectionItemView;
class ShopCurrencyItemView;
class ShopOfferPopupView;
class ShopPackBadgeView;
class ShopPackItemView;
class ShopTimeRewindItemView;
class ShopView;
class ShopBadgeMediator;
class ShopController;

}  // namespace shop

TypeList shop::Classes() { return TypeList().Add<PurchaseRestorer, ShopController, ShopBadgeMediator>(); }

TypeList shop::Components() {
    return TypeList()
        .Add<ShopChestItemView, OfferChestItemView, ShopCollectionItemView, ShopCurrencyItemView,
             ShopPackItemView, ShopOfferPopupView, ShopTimeRewindItemView>()
        .Add<DynamicShopPackListView, DynamicShopPackItemView, ShopPackBadgeView>()
        .Add<ShopCategoryButton, ShopCategoryView, ShopView, IAPStroberView>();
}
