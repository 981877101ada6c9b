#include "sdk/PlatformSdkRoot.h"

#include "engine/core/Json.h"
#include "engine/core/Text.h"
#include "engine/device/Application.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/Preferences.h"
#include "sdk/Logger.h"

#include <algorithm>

namespace sdk {

namespace {

constexpr std::string_view attributionKey = "AttributionInfo";
const Duration shortestFocus = Duration::Seconds(20);  // a shorter look at the game, or away, isn't reported
// A player who comes back to a game that has run for longer begins a new session.
const Duration longestSession = Duration::Seconds(Duration::secondsInDay);

std::optional<AttributionListener::Info> StoredAttribution(const Preferences& preferences) {
    AttributionListener::Info info;
    JsonMistakes mistakes;
    const std::string stored = preferences.Text(attributionKey);
    return !stored.empty() && ReadJson("", stored, {}, info, mistakes) ? std::optional(info) : std::nullopt;
}

// The hash of the built-in configuration. It tells the server which one players have without a remote one.
std::string HashOfBlocks(const std::string& config) {
    const JsonNode document = config.empty() ? JsonNode() : ParseJson(config);
    const JsonNode* blocks = document.Find("blocks");
    return blocks ? ConvertConfigToMD5(WriteJson(*blocks)) : "";
}

}  // namespace

PlatformSdkRoot::PlatformSdkRoot(const Host& host, const std::string& store, bool debug)
    : _knowledge(host, store), _startFocusTime(Now()), _endFocusTime(Now()) {
    Logger::enabled = debug;
    Logger::development = host.application.development;
    _knowledge.loadTimes.TrackPlatformSdkRootInitTime();
    _knowledge.attribution = StoredAttribution(host.preferences);
    attributionListener.onConversionDataReceived.Subscribe(
        life, [this](const AttributionListener::Info& info) { TakeAttribution(info); });
    host.paused.Subscribe(life, [this](bool paused) { _networkManager.ApplicationPaused(paused); });
    host.focused.Subscribe(life, [this](bool focused) { OnFocus(focused); });
    host.closing.Subscribe(life, [this] { Stop(); });
    Logger::LogVerbose("PlatformSDK Version: " + std::string(sdkVersion));
}

void PlatformSdkRoot::Start(ConfigLoader::FallBacks fallBacks) {
    _networkManager.configLoader.Setup(std::move(fallBacks));
    _running = Run();
}

Promise<> PlatformSdkRoot::Run() {
    _knowledge.loadTimes.TrackConfigRequest();
    co_await _networkManager.Initialize();
    TryTrackInstall();
    _networkManager.Start(
        [this] { _networkManager.SendEventForced(_eventFactory.Make(EventKind::HeartBeat)); });
}

void PlatformSdkRoot::Stop() {
    Logger::LogVerbose("PlatformSDKRoot Stop()");
    _networkManager.Stop();
}

void PlatformSdkRoot::Restart() {
    Stop();
    _running = Run();
}

Promise<> PlatformSdkRoot::DownloadConfig() {
    co_await _running;
    co_await _networkManager.configLoader.RequestConfig();
}

Promise<> PlatformSdkRoot::RequestConfig() {
    DownloadConfig();
    co_await _networkManager.configLoader.Decided();
    if (ConfigLoaded()) {
        TrackConfigEvent();
    }
}

void PlatformSdkRoot::TrackConfigEvent() {
    if (Config().empty()) {
        return;
    }
    try {
        _knowledge.configCalver = EventData(ParseJson(Config())).Text("calver");
        _networkManager.SendEvent(
            _eventFactory.GetConfigCalverEvent(HashOfBlocks(_networkManager.configLoader.DefaultConfig())));
    } catch (const BrokenJson& broken) {
        Logger::LogError("The configuration can't be read: " + broken.what);
    }
}

PlatformSdkRoot::Moment PlatformSdkRoot::Now() const {
    const IDeviceClock& clock = _knowledge.host.deviceClock;
    return {clock.Now(), clock.SinceBoot()};
}

void PlatformSdkRoot::OnFocus(bool hasFocus) {
    if (hasFocus) {
        RenewOldSession();
    }
    const Moment now = Now();
    const Duration span = now.sinceBoot - (hasFocus ? _endFocusTime : _startFocusTime).sinceBoot;
    (hasFocus ? _startFocusTime : _endFocusTime) = now;
    if (span >= shortestFocus) {
        _networkManager.SendEvent(_eventFactory.GetFocusEvent(
            hasFocus ? FocusReason::FocusIn : FocusReason::FocusOut, _startFocusTime.at, _endFocusTime.at));
    }
}

void PlatformSdkRoot::RenewOldSession() {
    if (IsInitialized() && _networkManager.SessionAge() > longestSession) {
        _networkManager.RequestSession();
    }
}

// The first answer counts even if it is empty; later empty ones are ignored.
void PlatformSdkRoot::TakeAttribution(const AttributionListener::Info& info) {
    const bool isEmpty = std::ranges::all_of(info, [](const auto& fact) { return fact.second.empty(); });
    Preferences& preferences = _knowledge.host.preferences;
    if (isEmpty && !preferences.Text(attributionKey).empty()) {
        return;
    }
    _knowledge.attribution = info;
    preferences.Set(attributionKey, std::string_view(WriteJson({}, info)));
    preferences.Save();
    _networkManager.SendEvent(_eventFactory.Make(
        EventKind::Attribution, {info.at("af_ad"), info.at("af_ad_id"), info.at("campaign")}));
}

void PlatformSdkRoot::TryTrackInstall() {
    if (_networkManager.HasPlatform() && _knowledge.NeedToTrackInstall()) {
        _networkManager.SendEventForced(_eventFactory.Make(EventKind::Install));
        _knowledge.NotifyInstallTracked();
        Logger::LogVerbose("Tracking Install: InstallTracked");
    }
}

void PlatformSdkRoot::TrackLaunch(EventValue hardCurrencyAmount, EventValue softCurrencyAmount,
                                  int levelNumber) {
    _networkManager.SendEvent(_eventFactory.GetSessionStartEvent(std::move(hardCurrencyAmount),
                                                                 std::move(softCurrencyAmount), levelNumber));
}

void PlatformSdkRoot::TrackLevel(const std::string& levelName, int levelNumber, bool levelEnd) {
    _networkManager.SendEvent(_eventFactory.GetLevelEvent(levelName, levelNumber, levelEnd));
}

void PlatformSdkRoot::TrackCurrencyGet(const CurrencyChange& change) {
    _networkManager.SendEvent(_eventFactory.Make(
        EventKind::CurrencyGet, {change.placementName, change.placementType, change.currencyType,
                                 change.currencyName, change.value.ToText(), change.total.ToText()}));
}

void PlatformSdkRoot::TrackCurrencySpend(const CurrencyChange& change, const std::string& item) {
    _networkManager.SendEvent(_eventFactory.Make(
        EventKind::CurrencySpend, {change.placementName, change.placementType, change.currencyType,
                                   change.currencyName, change.value.ToText(), change.total.ToText(), item}));
}

void PlatformSdkRoot::TrackAd(EventAdAction action, const AdPlacement& placement) {
    _networkManager.SendEvent(_eventFactory.Make(
        EventKind::AdOffer,
        {action, placement.name, placement.type, placement.format, !placement.isAdsAvailable}));
}

void PlatformSdkRoot::TrackAdShow(const AdPlacement& placement) { TrackAd(EventAdAction::Show, placement); }

void PlatformSdkRoot::TrackAdConfirmationWindow(const AdPlacement& placement) {
    Logger::LogWarning("TrackAdConfirmationWindow is deprecated. Use TrackAdClick instead.");
    TrackAd(EventAdAction::ConfirmationWindow, placement);
}

void PlatformSdkRoot::TrackAdClick(const AdPlacement& placement) { TrackAd(EventAdAction::Click, placement); }

void PlatformSdkRoot::TrackAdStart(const AdPlacement& placement, const std::string& network,
                                   const std::string& adId, const std::string& adPlatformId) {
    _networkManager.SendEvent(_eventFactory.Make(
        EventKind::AdStart, {EventAdAction::Start, placement.name, placement.type, placement.format, network,
                             adId, !placement.isAdsAvailable, adPlatformId}));
}

void PlatformSdkRoot::TrackAdFinish(const AdPlacement& placement, const std::string& network,
                                    const std::string& adId, const std::string& adPlatformId) {
    _networkManager.SendEvent(
        _eventFactory.Make(EventKind::AdFinish, {EventAdAction::Finish, placement.name, placement.type,
                                                 placement.format, network, adId, adPlatformId}));
}

void PlatformSdkRoot::TrackPurchase(const EventFactory::Purchase& purchase) {
    Logger::LogVerbose("Purchase: " + purchase.currencyIso + " " + ToText(purchase.revenue) + " " +
                       purchase.sku + " " + purchase.placementName);
    _networkManager.SendEventForced(_eventFactory.GetPurchaseEvent(purchase));
    TrackUniquePurchase(purchase.sku, purchase.productId, purchase.skuGroup);
}

void PlatformSdkRoot::TrackUniquePurchase(const std::string& sku, const std::string& productId,
                                          const std::string& skuGroup) {
    if (_networkManager.HasPlatform() && _knowledge.NeedToTrackUniquePurchase()) {
        TrackCustomEvent("unique_pu", {{"sku", sku}, {"productID", productId}, {"sku_group", skuGroup}});
        _knowledge.NotifyUniquePuTracked();
    }
}

void PlatformSdkRoot::TrackQuest(QuestProgress status, int questId, const std::string& questName,
                                 QuestType questType) {
    _networkManager.SendEvent(
        _eventFactory.Make(EventKind::Quest, {questId, ToLower(NameOf(status)), questName, questType}));
}

void PlatformSdkRoot::TrackOffer(OfferStatus status, const Offer& offer) {
    _networkManager.SendEvent(_eventFactory.Make(
        EventKind::Offer, {offer.offerId, status, offer.sku.empty() ? offer.offerId : offer.sku,
                           offer.skuGroup, offer.content, offer.placement, offer.placementType}));
}

void PlatformSdkRoot::TrackResources(const std::string& eventName, const ResourceChange& change) {
    TrackCustomEvent(eventName, {{"placement_type", change.placementType},
                                 {"resource_type", change.resourceType},
                                 {"resource_name", change.resourceName},
                                 {"placement_name", change.placementName},
                                 {"item", change.item},
                                 {"increment", change.increment},
                                 {"value", change.value}});
}

void PlatformSdkRoot::TrackResourcesGet(const ResourceChange& change) {
    TrackResources("resources_get", change);
}

void PlatformSdkRoot::TrackResourcesSpend(const ResourceChange& change) {
    TrackResources("resources_spend", change);
}

void PlatformSdkRoot::TrackCustomEvent(const std::string& eventName, TrackedData trackedData,
                                       const std::string& subtype) {
    _networkManager.SendEvent(_eventFactory.GetCustomEvent(eventName, subtype, std::move(trackedData)));
}

void PlatformSdkRoot::TrackGameLoadFinish() {
    _knowledge.loadTimes.TrackGameStart();
    _networkManager.SendEvent(_eventFactory.GetGameLoadFinishEvent());
}

}  // namespace sdk
