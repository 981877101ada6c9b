#pragma once

#include "economy/EventAdFormat.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <stdexcept>
#include <string>

namespace economy {

// The video was closed too early, couldn't be shown, or gave way to another one.
class AdsFailedException final : public std::runtime_error {
public:
    AdsFailedException() : std::runtime_error("User cancelled") {}
};

// In seconds. After that, the game no longer waits for a video to end.
inline constexpr double longestVideo = 120;

// The place of the videos that multiply an absence's earnings. They don't count for quests.
inline constexpr const char* welcomeBackAdsPlace = "WelcomeBackX2";

struct AdStart {
    std::string placeId;
    EventAdFormat format;
    std::string adId;  // a new one each time an ad is shown
};

struct AdFailure {
    std::string placeId;
    std::string errorId;
    int errorCode;
    std::string network;
    EventAdFormat format;
};

struct AdRevenue {
    std::string placeId;
    std::string network;
    double revenue;
    std::string currency;
};

struct AdSuccess {
    AdRevenue paid;
    std::string adUnitId;
    EventAdFormat format;
    std::string adId;
};

// The game's only access to advertising.
class IAdsController {
public:
    virtual ~IAdsController() = default;

    virtual void InitializeBeforeLoading() = 0;  // once in a run
    virtual Promise<> Initialize() = 0;          // for a level

    virtual void SetPlaceId(std::string id) = 0;  // the name of the button, for all ads from now on
    virtual bool HasVideos() const = 0;           // whether this build can ever show one
    virtual bool IsAvailableAds() = 0;            // a video could be shown now

    // Done when the player has earned the reward for watching.
    virtual Promise<> ShowRewardedAd() = 0;
    virtual void LoadRewardedAd(std::string adUnitId) = 0;

    // An advertisement without a reward, shown unless it is too early for another one. Its promise may fail
    // even after it was shown.
    virtual bool IsQuestAdsAvailable() const = 0;
    virtual Promise<> ShowQuestAds(std::string place) = 0;

    Signal<bool> rewardedVideoStateChanged;  // whether a video is available
    Signal<AdStart> adsStart;
    Signal<AdFailure> adsFailed;
    Signal<AdSuccess> adsSuccess;
    Signal<AdRevenue> adRevenuePaid;
    Signal<EventAdFormat> adsClosed;
    Signal<EventAdFormat> adsClicked;
    Signal<float> adsTimeout;  // how many seconds the game waited for a video
};

}  // namespace economy
