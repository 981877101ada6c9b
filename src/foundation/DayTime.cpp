#include "foundation/DayTime.h"

namespace foundation {

bool IsNight(DateTime local) {
    const int hour = local.Split().hour;
    return hour > 22 || hour < 8;
}

DateTime ToMorningTime(DateTime local) {
    const int hours = local.Split().hour <= 9 ? 9 : 24 + 9;
    return local.Midnight() + Duration{hours * Duration::secondsInHour * Duration::perSecond};
}

}  // namespace foundation
