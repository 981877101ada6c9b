#include "app/Components.h"

#include "scene/Classes.h"

class Animator;
class Director;
class Figure;
class ModalShade;
class ParticleSystem;
class WindowView;

namespace foundation {
class DestroyOnWake;
class DontDestroyObject;
}  // namespace foundation

namespace shell {
class CloseableView;
class ForceUpdateView;
class LoaderCanvas;
class LoaderView;
class TitleView;
}  // namespace shell

namespace tutorial {
class LockScreenView;
class TouchRelay;
}  // namespace tutorial

namespace ui {
class AdsBoostNoticeView;
class AttentionBounce;
class BadgeController;
class BottomMainScreenView;
class CollectionAssembledNoticeView;
class EnterSettingsView;
class ExtraBuildingLevelNoticeView;
class HardCurrencyView;
class LockPanelView;
class NoticeDontEnoughCards;
class NoticeDontEnoughHard;
class NoticeDontEnoughPie;
class NoticeRewardView;
class OverScreen;
class ParticleGravityPoint;
class PieCurrencyView;
class SoftCurrencyView;
class StageNumberView;
class StroberAdsView;
class SystemDialogView;
class TimeRewindFxView;
class UIRootView;
class UpgradeManagerNoticeView;
class VersionRewardDialogView;
}  // namespace ui

namespace windows {
class NetworkConfigView;
class ReconnectView;
class WelcomeBackOfferView;
class WelcomeBackTimerPanel;
class WelcomeBackView;
}  // namespace windows

namespace app {

TypeList Components() {
    return TypeList()
        .Add<Animator, Director, Figure, ModalShade, ParticleSystem, WindowView>()
        .Add<foundation::DestroyOnWake, foundation::DontDestroyObject>()
        .Add<shell::CloseableView, shell::ForceUpdateView, shell::LoaderCanvas, shell::LoaderView,
             shell::TitleView>()
        .Add<tutorial::LockScreenView, tutorial::TouchRelay>()
        .Add<ui::AttentionBounce, ui::BadgeController, ui::BottomMainScreenView, ui::EnterSettingsView,
             ui::HardCurrencyView, ui::LockPanelView, ui::OverScreen, ui::ParticleGravityPoint,
             ui::PieCurrencyView, ui::SoftCurrencyView, ui::StageNumberView, ui::StroberAdsView>()
        .Add<ui::AdsBoostNoticeView, ui::CollectionAssembledNoticeView, ui::ExtraBuildingLevelNoticeView,
             ui::NoticeDontEnoughCards, ui::NoticeDontEnoughHard, ui::NoticeDontEnoughPie,
             ui::NoticeRewardView, ui::TimeRewindFxView, ui::UpgradeManagerNoticeView>()
        .Add<ui::SystemDialogView, ui::UIRootView, ui::VersionRewardDialogView>()
        .Add<windows::NetworkConfigView, windows::ReconnectView, windows::WelcomeBackOfferView,
             windows::WelcomeBackTimerPanel, windows::WelcomeBackView>()

        .Add(scene::Components());
}

}  // namespace app
