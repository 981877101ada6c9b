#pragma once

namespace sdk {

// Some systems ask players whether other apps may recognise them by their advertising identifier. This one
// has no such question: nothing is ever asked, not even with isForceSettingsRequest.
struct IDFAController {
    static constexpr bool IsNeedRequestATTrackingStatus() { return false; }
    static constexpr bool TryRequestATTrackingStatus() { return false; }  // whether it asks now

    static inline bool isForceSettingsRequest = false;
};

}  // namespace sdk
