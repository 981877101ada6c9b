#include "shop/Classes.h"

#include "engine/core/Type.h"

namespace shop {

class DynamicShopPackItemView;
class DynamicShopPackListView;
class IAPStroberView;
class OfferChestItemView;
class OfferLayoutPreset;
class OfferPopupMediator;
class PopupOfferGameState;
class PopupOfferPauseGameState;
class PopupOfferView;
class PurchaseRestorer;
class ShopBadgeMediator;
class ShopCards;
class ShopCategoryButton;
class ShopCategoryView;
class ShopChestItemView;
class ShopCollectionItemView;
class ShopController;
class ShopCurrencyItemView;
class ShopEntrance;
class ShopGameState;
class ShopItemController;
class ShopItemViewFactory;
class ShopMediator;
class ShopOfferPopupView;
class ShopPackBadgeView;
class ShopPackGameState;
class ShopPackItemView;
class ShopPackList;
class ShopPackMediator;
class ShopPackView;
class ShopSale;
class ShopTimeRewindItemView;
class ShopView;
struct OfferNews;

}  // namespace shop

TypeList shop::Classes() {
    return TypeList()
        .Add<PurchaseRestorer, OfferNews>()
        .Add<ShopController, ShopItemViewFactory, ShopItemController, ShopPackList, ShopBadgeMediator>()
        .Add<ShopMediator, ShopCards, ShopSale, ShopPackMediator, OfferPopupMediator, ShopEntrance>()
        .Add<ShopGameState, ShopPackGameState, PopupOfferGameState, PopupOfferPauseGameState>();
}

TypeList shop::Components() {
    return TypeList()
        .Add<ShopChestItemView, OfferChestItemView, ShopCollectionItemView, ShopCurrencyItemView,
             ShopPackItemView, ShopOfferPopupView, ShopTimeRewindItemView>()
        .Add<DynamicShopPackListView, DynamicShopPackItemView, ShopPackBadgeView>()
        .Add<ShopCategoryButton, ShopCategoryView, ShopView>()
        .Add<OfferLayoutPreset, PopupOfferView, ShopPackView, IAPStroberView>();
}
