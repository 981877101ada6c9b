#include "sdk/LoadTimeTracker.h"

#include "engine/device/DeviceClock.h"

namespace sdk {

void LoadTimeTracker::Reach(Milestone& milestone, std::initializer_list<const Milestone*> since) {
    milestone.at = _clock.Now();
    milestone._sinceBoot = _clock.SinceBoot();
    for (const Milestone* one : since) {
        if (one->Reached()) {
            milestone.duration = static_cast<float>((milestone._sinceBoot - one->_sinceBoot).TotalSeconds());
            return;
        }
    }
}

}  // namespace sdk
