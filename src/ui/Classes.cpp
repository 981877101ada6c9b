#include "ui/Classes.h"

#include "engine/core/Type.h"

namespace ui {

class BonusLevelsButtonBadgeSystem;
class CollectionsButtonBadgeSystem;
class CurrencyFxRenderSystem;
class CurrencyHardRenderSystem;
class CurrencyPieRenderSystem;
class CurrencySoftRenderSystem;
class GatherFxController;
class ManagersButtonBadgeSystem;
class NoticeMediator;
class PieFxRenderSystem;
class ShopButtonBadgeSystem;

}  // namespace ui

TypeList ui::Classes() {
    return TypeList()
        .Add<GatherFxController, NoticeMediator>()
        .Add<CurrencySoftRenderSystem, CurrencyHardRenderSystem, CurrencyPieRenderSystem>()
        .Add<CurrencyFxRenderSystem, PieFxRenderSystem>()
        .Add<ShopButtonBadgeSystem, ManagersButtonBadgeSystem, BonusLevelsButtonBadgeSystem,
             CollectionsButtonBadgeSystem>();
}
