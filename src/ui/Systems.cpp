#include "ui/Systems.h"

#include "engine/core/Type.h"

namespace ui {

class BonusLevelsButtonBadgeSystem;
class CollectionsButtonBadgeSystem;
class CurrencyHardRenderSystem;
class CurrencyPieRenderSystem;
class CurrencySoftRenderSystem;
class ManagersButtonBadgeSystem;
class ShopButtonBadgeSystem;

}  // namespace ui

TypeList ui::Systems() {
    return TypeList()
        .Add<CurrencySoftRenderSystem, CurrencyHardRenderSystem, CurrencyPieRenderSystem>()
        .Add<ShopButtonBadgeSystem, ManagersButtonBadgeSystem, BonusLevelsButtonBadgeSystem,
             CollectionsButtonBadgeSystem>();
}
