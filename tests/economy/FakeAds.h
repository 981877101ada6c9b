#pragma once

#include "economy/IAdsController.h"

// Advertising whose videos end when the test says so.
struct FakeAds final : economy::IAdsController {
    void InitializeBeforeLoading() override {}
    Promise<> Initialize() override { return {}; }
    void SetPlaceId(std::string) override {}
    bool HasVideos() const override { return hasVideos; }
    bool IsAvailableAds() override { return isAvailable; }
    Promise<> ShowRewardedAd() override {
        video = Deferred<>();
        return video.Get();
    }
    void LoadRewardedAd(std::string) override {}
    bool IsQuestAdsAvailable() const override { return false; }
    Promise<> ShowQuestAds(std::string) override { return {}; }

    void SetAvailable(bool available) {
        isAvailable = available;
        rewardedVideoStateChanged.Raise(available);
    }

    bool hasVideos = true;
    bool isAvailable = true;
    Deferred<> video;  // the running one
};
