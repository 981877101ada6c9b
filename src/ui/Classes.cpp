#include "ui/Classes.h"

#include "engine/core/Type.h"

namespace ui {

class BonusLevelsButtonBadgeSystem;
class BoosterTimerRenderSystem;
class BottomX2AnimationAvailableShowSystem;
class CameraMove;
class CameraZoom;
class CollectionsButtonBadgeSystem;
class CurrencyFxRenderSystem;
class CurrencyHardRenderSystem;
class CurrencyPieRenderSystem;
class CurrencySoftRenderSystem;
class GatherFxController;
class LevelViewStateRenderSystem;
class MainScreen;
class MainScreenAvailableShowSystem;
class ManagersButtonBadgeSystem;
class NoticeMediator;
class PieFxRenderSystem;
class SettingsController;
class ShopButtonBadgeSystem;
class SystemDialogMediator;
class UIViewFactory;
class VersionRewardMediator;

}  // namespace ui

TypeList ui::Classes() {
    return TypeList()
        .Add<CameraMove, CameraZoom>()
        .Add<SystemDialogMediator, UIViewFactory, VersionRewardMediator>()
        .Add<GatherFxController, MainScreen, NoticeMediator, SettingsController>()
        .Add<MainScreenAvailableShowSystem, BoosterTimerRenderSystem, BottomX2AnimationAvailableShowSystem,
             LevelViewStateRenderSystem>()
        .Add<CurrencySoftRenderSystem, CurrencyHardRenderSystem, CurrencyPieRenderSystem>()
        .Add<CurrencyFxRenderSystem, PieFxRenderSystem>()
        .Add<ShopButtonBadgeSystem, ManagersButtonBadgeSystem, BonusLevelsButtonBadgeSystem,
             CollectionsButtonBadgeSystem>();
}
