#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <string>

class Fields;

namespace sdk {

class AppKnowledge;

// The mediation server may choose an ad unit for a device. While it is silent, its last answer still counts;
// before the first one, the game's own unit is used.
class Segmentation {
public:
    Segmentation(const AppKnowledge& knowledge, std::string rewardedAdsId, std::string appId);

    Promise<> Init(std::string attributionId);  // done when the server has answered, or won't
    Promise<> RequestNewId();
    const std::string& GetUnitId() const { return _fixedId.empty() ? _rewardedAdsId : _fixedId; }

    Signal<std::string> onIdRedefined;

private:
    struct RequestToken {
        void Visit(Fields& f);

        std::string adUnit;
        bool exists = false;
        std::string requestId;
    };

    void TakeStored();
    void TakeAnswer(const std::string& body);
    void Use(const RequestToken& token);

    const AppKnowledge& _knowledge;
    const std::string _rewardedAdsId;
    const std::string _appId;
    std::string _mediationAddress;
    std::string _attributionId;
    std::string _fixedId;

public:
    Lifetime life;
};

}  // namespace sdk
