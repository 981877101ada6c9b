#include "ui/Classes.h"

#include "engine/core/Type.h"

namespace ui {
class AspectRatioScaler;
class AttentionBounce;
class BadgeController;
class BezierSpline;
class BonusLevelsButtonBadgeSystem;
class BoosterTimerRenderSystem;
class BottomMainScreenView;
class BottomX2AnimationAvailableShowSystem;
class CameraMove;
class CameraZoom;
class CollectionsButtonBadgeSystem;
class BubbleView;
class CurrencyFxRenderSystem;
class CurrencyHardRenderSystem;
class CurrencyPanelView;
class CurrencyPieRenderSystem;
class CurrencyRandomGlare;
class CurrencySoftRenderSystem;
class DecreasedIncomeView;
class DockInSafeArea;
class FameMultView;
class Feast;
class ForceSetSmallScale;
class GatherFxController;
class HardCurrencyView;
class LevelViewStateRenderSystem;
class IdleIncomeView;
class LockPanelView;
class MainScreen;
class MainScreenAvailableShowSystem;
class ManagersButtonBadgeSystem;
class NewsFeedView;
class OnOffToggle;
class OverScreen;
class ParticleGravityPoint;
class PaymentButtons;
class PieCurrencyView;
class PieFxRenderSystem;
class PrestigeProgressorView;
class RichTextLinkOpenerView;
class SettingsToggleButton;
class ShopButtonBadgeSystem;
class SoftCurrencyView;
class SkeletonCloneRenderer;
class SpriteAnimation;
class StageNumberView;
class StroberAdsView;
class SummaryStatView;
class SystemDialogMediator;
class SystemDialogView;
class TextureSheetAnimation;
class TextureTiling;
class UIBringToFront;
class UICurvedLabel;
class UIGradient;
class UIGradientWorld;
class UIMaterialReplace;
class UIMeshSlicer;
class UISplineMeshStrip;
class UISplinePath;
class PanningUI;
class Panner_v2;
class UIRootView;
class UIViewFactory;
}  // namespace ui

TypeList ui::Classes() {
    return TypeList()
        .Add<CameraZoom, CameraMove>()  // the zoom first: `CameraMove` keeps the new view within bounds
        .Add<SystemDialogMediator, UIViewFactory>()
        .Add<GatherFxController, MainScreen>()
        .Add<MainScreenAvailableShowSystem, BoosterTimerRenderSystem, BottomX2AnimationAvailableShowSystem,
             LevelViewStateRenderSystem>()
        .Add<CurrencySoftRenderSystem, CurrencyHardRenderSystem, CurrencyPieRenderSystem>()
        .Add<CurrencyFxRenderSystem, PieFxRenderSystem>()
        .Add<ShopButtonBadgeSystem, ManagersButtonBadgeSystem, BonusLevelsButtonBadgeSystem,
             CollectionsButtonBadgeSystem>();
}

TypeList ui::Components() {
    return TypeList()
        .Add<AttentionBounce, BadgeController, BottomMainScreenView, CurrencyRandomGlare, Feast,
             HardCurrencyView, LockPanelView, OnOffToggle, OverScreen, ParticleGravityPoint, PaymentButtons,
             PieCurrencyView, SettingsToggleButton, SoftCurrencyView, StageNumberView, StroberAdsView>()
        .Add<AspectRatioScaler, DockInSafeArea, ForceSetSmallScale, RichTextLinkOpenerView,
             SkeletonCloneRenderer, SpriteAnimation, TextureSheetAnimation, TextureTiling, UIBringToFront,
             UIGradient, UIGradientWorld, UIMaterialReplace, UIMeshSlicer, PanningUI, Panner_v2>()
        .Add<BezierSpline, UICurvedLabel, UISplineMeshStrip, UISplinePath>()
        .Add<CurrencyPanelView, DecreasedIncomeView, FameMultView, IdleIncomeView, BubbleView, NewsFeedView,
             PrestigeProgressorView, SummaryStatView>()
        .Add<SystemDialogView, UIRootView>();
}
