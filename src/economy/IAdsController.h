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

// In seconds. Of one that hasn't ended by then, nothing more will be heard.
inline constexpr double longestVideo = 120;

// The place where absences are paid; its videos don't count for quests.
inline constexpr const char* welcomeBackAdsPlace = "WelcomeBackX2";

struct AdStart {
    std::string placeId;
    EventAdFormat format;
    std::string adId;  // another one for each show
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

// The game's one entry to advertising.
class IAdsController {
public:
    virtual ~IAdsController() = default;

    virtual void InitializeBeforeLoading() = 0;  // once in a run
    virtual Promise<> Initialize() = 0;          // for a level

    virtual void SetPlaceId(std::string id) = 0;  // the name of the button, for all that follows
    virtual bool HasVideos() const = 0;           // whether this build can ever show one
    virtual bool IsAvailableAds() = 0;            // a video could be shown now

    // Done when the player has earned what he watches it for.
    virtual Promise<> ShowRewardedAd() = 0;
    virtual void LoadRewardedAd(std::string adUnitId) = 0;

    // An advertisement for which nobody gets anything, if it isn't too early for another one. It never ends
    // as done.
    virtual bool IsQuestAdsAvailable() const = 0;
    virtual Promise<> ShowQuestAds(std::string place) = 0;

    Signal<bool> rewardedVideoStateChanged;  // whether there is one
    Signal<AdStart> adsStart;
    Signal<AdFailure> adsFailed;
    Signal<AdSuccess> adsSuccess;
    Signal<AdRevenue> adRevenuePaid;
    Signal<EventAdFormat> adsClosed;
    Signal<EventAdFormat> adsClicked;
    Signal<float> adsTimeout;  // seconds that were waited for a video
};

}  // namespace economy
