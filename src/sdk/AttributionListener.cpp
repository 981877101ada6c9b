#include "sdk/AttributionListener.h"

#include "engine/core/JsonNode.h"
#include "sdk/Logger.h"

namespace sdk {

void AttributionListener::OnConversionDataSuccess(const std::string& conversionData) {
    if (_additional) {
        _additional->OnConversionDataSuccess(conversionData);
    }
    Logger::LogVerbose("onConversionDataSuccess: " + Logger::Private(conversionData));
    try {
        const JsonNode data = ParseJson(conversionData);
        for (auto& [key, value] : _info) {
            if (const JsonNode* given = data.Find(key)) {
                value = given->kind == JsonNode::Kind::Text ? given->text : "";
            }
        }
        onConversionDataReceived.Raise(_info);
    } catch (const BrokenJson& broken) {
        Logger::LogError("The attribution data can't be read: " + broken.what);
    }
}

void AttributionListener::OnConversionDataFail(const std::string& error) {
    if (_additional) {
        _additional->OnConversionDataFail(error);
    }
    Logger::LogVerbose("onConversionDataFail " + error);
}

void AttributionListener::OnAppOpenAttribution(const std::string& attributionData) {
    if (_additional) {
        _additional->OnAppOpenAttribution(attributionData);
    }
    Logger::LogVerbose("onAppOpenAttribution " + Logger::Private(attributionData));
}

void AttributionListener::OnAppOpenAttributionFailure(const std::string& error) {
    if (_additional) {
        _additional->OnAppOpenAttributionFailure(error);
    }
    Logger::LogVerbose("onAppOpenAttributionFailure " + error);
}

}  // namespace sdk
