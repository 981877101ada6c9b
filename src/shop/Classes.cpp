#include "shop/Classes.h"

#include "engine/core/Type.h"

namespace shop {

class IAPStroberView;
class PurchaseRestorer;

}  // namespace shop

TypeList shop::Classes() { return TypeList().Add<PurchaseRestorer>(); }

TypeList shop::Components() { return TypeList().Add<IAPStroberView>(); }
