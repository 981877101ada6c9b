#pragma once

#include "engine/core/Signal.h"

#include <map>
#include <string>

namespace sdk {

// Takes the reports of an attribution service: which advertisement brought the player. Their data is a JSON
// record.
class IConversionDataListener {
public:
    virtual ~IConversionDataListener() = default;

    virtual void OnConversionDataSuccess(const std::string& conversionData) = 0;
    virtual void OnConversionDataFail(const std::string& error) = 0;
    virtual void OnAppOpenAttribution(const std::string& attributionData) = 0;
    virtual void OnAppOpenAttributionFailure(const std::string& error) = 0;
};

// Passes on the three facts that the platform wants to know. A fact missing in one answer is kept from
// earlier ones.
class AttributionListener final : public IConversionDataListener {
public:
    using Info = std::map<std::string, std::string>;  // always with "af_ad", "af_ad_id" and "campaign"

    // Hears everything first; may be null.
    void SetAdditionalListener(IConversionDataListener* listener) { _additional = listener; }

    void OnConversionDataSuccess(const std::string& conversionData) override;
    void OnConversionDataFail(const std::string& error) override;
    void OnAppOpenAttribution(const std::string& attributionData) override;
    void OnAppOpenAttributionFailure(const std::string& error) override;

    Signal<Info> onConversionDataReceived;

private:
    IConversionDataListener* _additional = nullptr;
    Info _info{{"af_ad", ""}, {"af_ad_id", ""}, {"campaign", ""}};
};

}  // namespace sdk
