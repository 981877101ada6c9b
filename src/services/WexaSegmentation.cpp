#include "services/WexaSegmentation.h"

#include "economy/IAdsController.h"
#include "sdk/PlatformSDKHolder.h"
#include "shell/GameGlobalConfig.h"

namespace services {

Promise<> WexaSegmentation::Initialize() {
    if (!_platform || !_config.IsGeneralBuild() || _config.endpoints.mediationUris.empty()) {
        co_return;
    }
    const auto& units = _config.sdk.adMediation;
    _segmentation.emplace(_platform->Root().Knowledge(), units.rewardedAdUnitId, units.appId);
    _segmentation->onIdRedefined.Subscribe(life, [this](const std::string& id) { SetNewRewardedUnitId(id); });
    co_await _segmentation->Init(_platform->AttributionId());
    LoadUnit();
}

void WexaSegmentation::LoadUnit() {
    if (!_newAdUnit) {
        _ads.LoadRewardedAd(_segmentation->GetUnitId());
    }
}

void WexaSegmentation::SetNewRewardedUnitId(const std::string& newRewardedId) {
    if (!std::exchange(_newAdUnit, true)) {
        _ads.LoadRewardedAd(newRewardedId);
    }
}

Promise<> WexaSegmentation::RequestNewId() {
    if (_segmentation && !_newAdUnit) {
        co_await _segmentation->RequestNewId();
        LoadUnit();
    }
}

}  // namespace services

template<>
Type Describe<services::WexaSegmentation>() {
    return Class<services::WexaSegmentation>("Services.WexaSegmentation")
        .Needs<Lifetime, economy::IAdsController, shell::GameGlobalConfig, Maybe<sdk::PlatformSDKHolder>>();
}
