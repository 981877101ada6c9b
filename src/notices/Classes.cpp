#include "notices/Classes.h"

#include "engine/core/Type.h"

namespace notices {

class AdsBoosterRewardQueueController;
class AdsBoostNoticeView;
class BuildingRewardQueueController;
class CustomNoticeQueueController;
class ExtraBuildingLevelNoticeView;
class ExtraBuildingLevelsRewardQueueController;
class ManagerQueueController;
class MissingCards;
class NoticeDontEnoughCards;
class NoticeDontEnoughHard;
class NoticeDontEnoughPie;
class NoticeMediator;
class NoticeRewardScreen;
class NoticeRewardView;
class RewardMemory;
class RewardNoticeController;
class RewardQueueController;
class TimeRewindFxView;
class WelcomeBackRewardQueueController;

}  // namespace notices

// News comes in this order: the queues are asked for the next notice one after another.
TypeList notices::Classes() {
    return TypeList()
        .Add<NoticeMediator, MissingCards, NoticeRewardScreen, RewardNoticeController, RewardMemory>()
        .Add<RewardQueueController, ManagerQueueController, CustomNoticeQueueController,
             WelcomeBackRewardQueueController, AdsBoosterRewardQueueController, BuildingRewardQueueController,
             ExtraBuildingLevelsRewardQueueController>();
}

TypeList notices::Components() {
    return TypeList()
        .Add<AdsBoostNoticeView, ExtraBuildingLevelNoticeView, NoticeDontEnoughCards, NoticeDontEnoughHard,
             NoticeDontEnoughPie, NoticeRewardView, TimeRewindFxView>();
}
