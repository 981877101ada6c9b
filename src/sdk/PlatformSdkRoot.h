#pragma once

#include "engine/core/BigInt.h"
#include "sdk/AppKnowledge.h"
#include "sdk/AttributionListener.h"
#include "sdk/EventFactory.h"
#include "sdk/NetworkManager.h"

#include <string>

namespace sdk {

// The game's way to the platform: the game tells what happens, and asks for its configuration. None of this
// ever holds the game up.
class PlatformSdkRoot {
public:
    // An empty store name stands for the store that phones like this one have.
    explicit PlatformSdkRoot(const Host& host, const std::string& store = "", bool debug = true);

    void Start(ConfigLoader::FallBacks fallBacks);
    void Stop();
    void Restart();             // asks again which server answers
    Promise<> RequestConfig();  // done when one is chosen, be it the last one or the game's own

    const std::string& Config() const { return _networkManager.configLoader.Config(); }
    bool ConfigLoaded() const { return _networkManager.configLoader.ConfigLoaded(); }
    bool IsInitialized() const { return _networkManager.Initialized(); }

    void TrackLaunch(EventValue hardCurrencyAmount, EventValue softCurrencyAmount, int levelNumber);
    void TrackLevel(const std::string& levelName, int levelNumber, bool levelEnd);

    struct CurrencyChange {
        std::string placementName;
        EventPlacementType placementType;
        EventCurrencyType currencyType;
        std::string currencyName;
        BigInt value;
        BigInt total;
    };
    void TrackCurrencyGet(const CurrencyChange& change);
    void TrackCurrencySpend(const CurrencyChange& change, const std::string& item);

    struct AdPlacement {
        std::string name;
        EventPlacementType type;
        EventAdFormat format;
        bool isAdsAvailable;
    };
    void TrackAdShow(const AdPlacement& placement);
    void TrackAdConfirmationWindow(const AdPlacement& placement);  // the old name of TrackAdClick
    void TrackAdClick(const AdPlacement& placement);
    void TrackAdStart(const AdPlacement& placement, const std::string& network, const std::string& adId,
                      const std::string& adPlatformId);
    void TrackAdFinish(const AdPlacement& placement, const std::string& network, const std::string& adId,
                       const std::string& adPlatformId);

    void TrackPurchase(const EventFactory::Purchase& purchase);
    void TrackUniquePurchase(const std::string& sku, const std::string& productId,
                             const std::string& skuGroup);  // only the first one
    void TrackQuest(QuestProgress status, int questId, const std::string& questName, QuestType questType);

    struct Offer {
        std::string offerId;
        std::string sku;  // without one, the offer's id stands in for it
        std::string skuGroup;
        std::string placement;
        EventPlacementType placementType;
        std::string content;
    };
    void TrackOffer(OfferStatus status, const Offer& offer);

    struct ResourceChange {
        std::string placementType;
        std::string resourceType;
        std::string resourceName;
        std::string placementName;
        std::string item;
        int increment;
        int value;
    };
    void TrackResourcesGet(const ResourceChange& change);
    void TrackResourcesSpend(const ResourceChange& change);

    void TrackCustomEvent(const std::string& eventName, TrackedData trackedData,
                          const std::string& subtype = "");
    void TrackGameLoadFinish();

private:
    struct Moment {
        DateTime at;
        Duration sinceBoot;
    };

    Promise<> Run();
    Promise<> DownloadConfig();
    void TryTrackInstall();
    void TrackConfigEvent();
    void TrackAd(EventAdAction action, const AdPlacement& placement);
    void TrackResources(const std::string& eventName, const ResourceChange& change);
    void OnFocus(bool hasFocus);
    void RenewOldSession();
    void TakeAttribution(const AttributionListener::Info& info);
    Moment Now() const;

    AppKnowledge _knowledge;
    EventFactory _eventFactory{_knowledge};
    NetworkManager _networkManager{_knowledge, _eventFactory};
    Promise<> _running;
    Moment _startFocusTime;
    Moment _endFocusTime;

public:
    // Takes the answers of the attribution service on this device.
    AttributionListener attributionListener;

    AppKnowledge& Knowledge() { return _knowledge; }
    const AppKnowledge& Knowledge() const { return _knowledge; }
    NetworkManager& Network() { return _networkManager; }

    Lifetime life;
};

}  // namespace sdk
