#pragma once

#include "economy/NoticeModels.h"

namespace economy {

// What the economy needs from the notices that are shown one after another.
class INotices {
public:
    virtual void AddToQueue(const definitions::BaseBuildingModel& building) = 0;  // a new kind of farm
    virtual void AddToQueue(CustomNoticeModel notice) = 0;
    virtual void AddToQueue(WelcomeBackNoticeRewardModel notice) = 0;
    virtual void AddToQueue(AdsBoosterNoticeRewardModel notice) = 0;

protected:
    ~INotices() = default;
};

}  // namespace economy
