#include "engine/device/DeviceClock.h"

#include <ctime>
#include <fstream>

namespace {

Duration Read(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return {time.tv_sec * Duration::perSecond + time.tv_nsec / 100};
}

}  // namespace

DateTime DeviceClock::Now() const { return DateTime::FromUnix(0) + Read(CLOCK_REALTIME); }

Duration DeviceClock::SinceBoot() const { return Read(CLOCK_BOOTTIME); }

std::string DeviceClock::Boot() const {
    std::string id;
    std::ifstream("/proc/sys/kernel/random/boot_id") >> id;
    return id;
}

Duration DeviceClock::LocalOffset(DateTime at) const {
    const std::time_t seconds = (at - DateTime::FromUnix(0)).ticks / Duration::perSecond;
    std::tm local{};
    tzset();  // localtime_r alone keeps to the time zone in which the program was started
    localtime_r(&seconds, &local);
    return {local.tm_gmtoff * Duration::perSecond};
}
