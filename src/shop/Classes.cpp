#include "shop/Classes.h"

#include "engine/core/Type.h"

namespace shop {

class IAPStroberView;
class PurchaseRestorer;
class ShopBadgeMediator;
class ShopController;

}  // namespace shop

TypeList shop::Classes() { return TypeList().Add<PurchaseRestorer, ShopController, ShopBadgeMediator>(); }

TypeList shop::Components() { return TypeList().Add<IAPStroberView>(); }
