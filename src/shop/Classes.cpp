#include "shop/Classes.h"

#include "engine/core/Type.h"

namespace shop {

class AdsBoosterRewardQueueController;
class BuildingRewardQueueController;
class CustomNoticeQueueController;
class ExtraBuildingLevelsRewardQueueController;
class NoticeWindow;
class PurchaseRestorer;
class RewardNoticeController;
class RewardQueueController;
class WelcomeBackRewardQueueController;

}  // namespace shop

// The queues are asked for the next notice in this order.
TypeList shop::Classes() {
    return TypeList()
        .Add<NoticeWindow, PurchaseRestorer, RewardNoticeController>()
        .Add<RewardQueueController, CustomNoticeQueueController, WelcomeBackRewardQueueController,
             AdsBoosterRewardQueueController, BuildingRewardQueueController,
             ExtraBuildingLevelsRewardQueueController>();
}
