#include "ui/Systems.h"

#include "engine/core/Type.h"

namespace ui {

class BonusLevelsButtonBadgeSystem;
class CollectionsButtonBadgeSystem;
class CurrencyFxRenderSystem;
class CurrencyHardRenderSystem;
class CurrencyPieRenderSystem;
class CurrencySoftRenderSystem;
class ManagersButtonBadgeSystem;
class PieFxRenderSystem;
class ShopButtonBadgeSystem;

}  // namespace ui

TypeList ui::Systems() {
    return TypeList()
        .Add<CurrencySoftRenderSystem, CurrencyHardRenderSystem, CurrencyPieRenderSystem>()
        .Add<CurrencyFxRenderSystem, PieFxRenderSystem>()
        .Add<ShopButtonBadgeSystem, ManagersButtonBadgeSystem, BonusLevelsButtonBadgeSystem,
             CollectionsButtonBadgeSystem>();
}
