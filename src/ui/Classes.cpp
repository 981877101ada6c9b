#include "ui/Classes.h"

#include "engine/core/Type.h"

namespace ui {

class AdsBoostNoticeView;
class AspectRatioScaler;
class AttentionBounce;
class BadgeController;
class BonusLevelsButtonBadgeSystem;
class BoosterTimerRenderSystem;
class BottomMainScreenView;
class BottomX2AnimationAvailableShowSystem;
class CameraMove;
class CameraZoom;
class CollectionAssembledNoticeView;
class CollectionsButtonBadgeSystem;
class CurrencyFxRenderSystem;
class CurrencyHardRenderSystem;
class CurrencyPieRenderSystem;
class CurrencyRandomGlare;
class CurrencySoftRenderSystem;
class DockInSafeArea;
class EnterSettingsView;
class ExtraBuildingLevelNoticeView;
class ForceSetSmallScale;
class GatherFxController;
class HardCurrencyView;
class LevelViewStateRenderSystem;
class LockPanelView;
class MainScreen;
class MainScreenAvailableShowSystem;
class ManagersButtonBadgeSystem;
class NoticeDontEnoughCards;
class NoticeDontEnoughHard;
class NoticeDontEnoughPie;
class NoticeMediator;
class NoticeRewardView;
class OnOffToggle;
class OverScreen;
class ParticleGravityPoint;
class PieCurrencyView;
class PieFxRenderSystem;
class RichTextLinkOpenerView;
class SettingsController;
class SettingsToggleButton;
class ShopButtonBadgeSystem;
class SoftCurrencyView;
class StageNumberView;
class StroberAdsView;
class SystemDialogMediator;
class SystemDialogView;
class TimeRewindFxView;
class UIBringToFront;
class UIGradient;
class UIGradientWorld;
class UIMaterialReplace;
class UIRootView;
class UISound;
class UIViewFactory;
class UpgradeManagerNoticeView;
class VersionRewardDialogView;
class VersionRewardMediator;

}  // namespace ui

TypeList ui::Classes() {
    return TypeList()
        .Add<CameraMove, CameraZoom>()
        .Add<SystemDialogMediator, UISound, UIViewFactory, VersionRewardMediator>()
        .Add<GatherFxController, MainScreen, NoticeMediator, SettingsController>()
        .Add<MainScreenAvailableShowSystem, BoosterTimerRenderSystem, BottomX2AnimationAvailableShowSystem,
             LevelViewStateRenderSystem>()
        .Add<CurrencySoftRenderSystem, CurrencyHardRenderSystem, CurrencyPieRenderSystem>()
        .Add<CurrencyFxRenderSystem, PieFxRenderSystem>()
        .Add<ShopButtonBadgeSystem, ManagersButtonBadgeSystem, BonusLevelsButtonBadgeSystem,
             CollectionsButtonBadgeSystem>();
}

TypeList ui::Components() {
    return TypeList()
        .Add<AttentionBounce, BadgeController, BottomMainScreenView, CurrencyRandomGlare, EnterSettingsView,
             HardCurrencyView, LockPanelView, OnOffToggle, OverScreen, ParticleGravityPoint, PieCurrencyView,
             SettingsToggleButton, SoftCurrencyView, StageNumberView, StroberAdsView>()
        .Add<AdsBoostNoticeView, CollectionAssembledNoticeView, ExtraBuildingLevelNoticeView,
             NoticeDontEnoughCards, NoticeDontEnoughHard, NoticeDontEnoughPie, NoticeRewardView,
             TimeRewindFxView, UpgradeManagerNoticeView>()
        .Add<AspectRatioScaler, DockInSafeArea, ForceSetSmallScale, RichTextLinkOpenerView, UIBringToFront,
             UIGradient, UIGradientWorld, UIMaterialReplace>()
        .Add<SystemDialogView, UIRootView, VersionRewardDialogView>();
}
