#include "ui/Components.h"

#include "engine/core/Type.h"

namespace ui {

class AdsBoostNoticeView;
class AttentionBounce;
class BadgeController;
class BottomMainScreenView;
class CollectionAssembledNoticeView;
class CurrencyRandomGlare;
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

TypeList Components() {
    return TypeList()
        .Add<AttentionBounce, BadgeController, BottomMainScreenView, CurrencyRandomGlare, EnterSettingsView,
             HardCurrencyView, LockPanelView, OverScreen, ParticleGravityPoint, PieCurrencyView,
             SoftCurrencyView, StageNumberView, StroberAdsView>()
        .Add<AdsBoostNoticeView, CollectionAssembledNoticeView, ExtraBuildingLevelNoticeView,
             NoticeDontEnoughCards, NoticeDontEnoughHard, NoticeDontEnoughPie, NoticeRewardView,
             TimeRewindFxView, UpgradeManagerNoticeView>()
        .Add<SystemDialogView, UIRootView, VersionRewardDialogView>();
}

}  // namespace ui
