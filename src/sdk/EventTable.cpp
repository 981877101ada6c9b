#include "sdk/EventTable.h"

#include "engine/core/Clock.h"
#include "engine/core/Expect.h"
#include "engine/core/Text.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceClock.h"
#include "sdk/AppKnowledge.h"

#include <algorithm>
#include <iterator>
#include <map>

namespace sdk {

namespace {

// What each event tells: when, who, and in which town.
constexpr std::string_view common =
    "generated_at player_id session_id appsflyer_id bundle_id level_number platform";

// The name under which the server knows each kind, and its keys in their order. The first four are requests:
// they have no name and no id.
struct KindOfEvent {
    EventKind kind;
    std::string_view name;
    std::string_view keys;
};
constexpr KindOfEvent kinds[] = {
    {EventKind::Start, "",
     "device_name platform store bundle_id bundle_version appsflyer_id idfa idfv app_id device_language "
     "player_id unity_id appsflyer_version max_version max_adapter_versions"},
    {EventKind::LocalStart, "",
     "device_name platform store bundle_id bundle_version appsflyer_id idfa idfv app_id device_language "
     "player_id session_id generated_at unity_id"},
    {EventKind::Config, "",
     "app_id player_id bundle_version appsflyer_id platform session_id tz device_language device_name "
     "af_ad af_ad_id campaign"},
    {EventKind::ConfigInfo, "", "bundle_id player_id bundle_version appsflyer_id platform"},
    {EventKind::Install, "install", "common unity_install_name"},
    {EventKind::Attribution, "appsflyer_attributes", "common af_ad af_ad_id campaign"},
    {EventKind::HeartBeat, "heart_beat", "common battery_level fps"},
    {EventKind::Level, "level", "common level_name level_end"},
    {EventKind::CurrencyGet, "currency_get",
     "common placement_name placement_type currency_type currency_name currency_value currency_total"},
    {EventKind::CurrencySpend, "currency_spend",
     "common placement_name placement_type currency_type currency_name currency_value currency_total item"},
    {EventKind::Launch, "launch", "common hard_currency soft_currency store"},
    {EventKind::AdOffer, "offer_iaa", "common status placement_name placement_type ad_format not_available"},
    {EventKind::AdStart, "offer_iaa",
     "common status placement_name placement_type ad_format network ad_id not_available ad_platform_id"},
    {EventKind::AdFinish, "offer_iaa",
     "common status placement_name placement_type ad_format network ad_id ad_platform_id"},
    {EventKind::Purchase, "purchase",
     "common currency revenue sku product_id transaction_id sku_group store_order_id placement_name "
     "placement_type"},
    {EventKind::Quest, "quest", "common quest_number status quest_name quest_type"},
    {EventKind::Offer, "offer",
     "common offer_id status sku sku_group offer_content placement_name placement_type"},
    {EventKind::Custom, "custom", "event_type event_subtype common"},
    {EventKind::ConfigCalver, "config", "calver default_blocks_hash common config_type"},
    {EventKind::GameLoadFinish, "log_load_time",
     "common sdk_root_created_at config_info_requested_at config_info_requested_duration "
     "config_info_received_at config_info_received_duration config_requested_at config_requested_duration "
     "config_received_at config_received_duration game_stated_at game_stated_duration"},
    {EventKind::Focus, "focus", "common reason start_focus end_focus fg_time"},
    {EventKind::UniquePu, "unique_pu", "common sku product_id sku_group"},
    {EventKind::TutorialStep, "tutorial", "common step_name step"},
    {EventKind::TutorialFinish, "tutorial_finish", "common"},
    {EventKind::RewardedVideo, "rv_error", "common placement errorId errorCode network"},
    {EventKind::ResourcesGet, "resources_get",
     "common placement_type resource_type resource_name placement_name item increment value"},
    {EventKind::ResourcesSpend, "resources_spend",
     "common placement_type resource_type resource_name placement_name item increment value"},
};

std::string AdapterVersions(const AppKnowledge& knowledge) {
    JsonNode list{.kind = JsonNode::Kind::List};
    for (const PhoneFacts::AdapterInfo& adapter : knowledge.host.phone.mediationAdapters) {
        EventData one;
        one.Add("Name", adapter.name);
        one.Add("Version", adapter.version);
        list.members.push_back(one.Record());
    }
    return WriteJson(list);
}

EventValue PlayerId(const AppKnowledge& knowledge) {
    const std::string id = knowledge.PlayerId();
    return id.empty() ? EventValue::LeftOut() : EventValue(id);
}

EventValue SessionId(const AppKnowledge& knowledge) {
    return knowledge.sessionId.empty() ? EventValue() : EventValue(knowledge.sessionId);
}

EventValue InstallerName(const AppKnowledge& knowledge) {
    const std::optional<std::string>& name = knowledge.host.phone.installerName;
    return name ? EventValue(*name) : EventValue();
}

int FramesPerSecond(const AppKnowledge& knowledge) {
    const double frame = knowledge.host.clock.LastStep();
    return frame > 0 ? static_cast<int>(std::min(1 / frame, 1000.)) : 0;
}

std::string TimeZone(const AppKnowledge& knowledge) {
    const IDeviceClock& clock = knowledge.host.deviceClock;
    return "UTC " + clock.LocalOffset(clock.Now()).ToText();
}

using Kind = JsonNode::Kind;
using Known = const AppKnowledge&;

constexpr KeyOfEvent keys[] = {
    {"generated_at", Kind::Text, [](Known k) -> EventValue { return k.host.deviceClock.Now(); }},
    {"player_id", Kind::Text, PlayerId},
    {"session_id", Kind::Text, SessionId},
    {"appsflyer_id", Kind::Text, [](Known k) -> EventValue { return k.AttributionId(); }},
    {"bundle_id", Kind::Text, [](Known k) -> EventValue { return k.host.application.id; }},
    {"app_id", Kind::Text, [](Known k) -> EventValue { return k.host.application.id; }},
    {"bundle_version", Kind::Text, [](Known k) -> EventValue { return k.host.application.version; }},
    {"level_number", Kind::Number, [](Known k) -> EventValue { return k.LevelNumber(); }},
    {"platform", Kind::Text, [](Known) -> EventValue { return "android"; }},  // on every device
    {"store", Kind::Text, [](Known k) -> EventValue { return k.store; }},
    {"device_name", Kind::Text, [](Known k) -> EventValue { return k.host.device.Facts().model; }},
    {"device_language", Kind::Text, [](Known k) -> EventValue { return k.host.device.Facts().language; }},
    {"unity_id", Kind::Text, [](Known k) -> EventValue { return k.host.device.Facts().id; }},
    {"idfv", Kind::Text, [](Known k) -> EventValue { return k.host.device.Facts().id; }},
    {"idfa", Kind::Text, [](Known k) -> EventValue { return k.host.phone.advertisingId; }},
    {"appsflyer_version", Kind::Text, [](Known k) -> EventValue { return k.host.phone.attributionVersion; }},
    {"max_version", Kind::Text, [](Known k) -> EventValue { return k.host.phone.mediationVersion; }},
    {"max_adapter_versions", Kind::Text, [](Known k) -> EventValue { return AdapterVersions(k); }},
    {"unity_install_name", Kind::Text, InstallerName},
    {"battery_level", Kind::Number,
     [](Known k) -> EventValue { return static_cast<int>(k.host.device.Battery() * 100); }},
    {"fps", Kind::Number, [](Known k) -> EventValue { return FramesPerSecond(k); }},
    {"tz", Kind::Text, [](Known k) -> EventValue { return TimeZone(k); }},
    {"config_type", Kind::Text, [](Known k) -> EventValue { return k.configLoadType; }},

    {"status", Kind::Text},
    {"placement", Kind::Text},
    {"placement_name", Kind::Text},
    {"placement_type", Kind::Text},
    {"item", Kind::Text},

    {"ad_format", Kind::Text},
    {"ad_id", Kind::Text},
    {"ad_platform_id", Kind::Text},
    {"network", Kind::Text},
    {"not_available", Kind::Bool},
    {"errorId", Kind::Text},
    {"errorCode", Kind::Number},

    {"currency", Kind::Text},
    {"revenue", Kind::Number},
    {"sku", Kind::Text},
    {"sku_group", Kind::Text},
    {"product_id", Kind::Text},
    {"transaction_id", Kind::Text},
    {"store_order_id", Kind::Text},
    {"offer_id", Kind::Text},
    {"offer_content", Kind::Text},

    {"hard_currency", Kind::Number},
    {"soft_currency", Kind::Number},
    {"currency_type", Kind::Text},
    {"currency_name", Kind::Text},
    {"currency_value", Kind::Text},  // as text, because it may have any number of digits
    {"currency_total", Kind::Text},
    {"resource_type", Kind::Text},
    {"resource_name", Kind::Text},
    {"increment", Kind::Number},
    {"value", Kind::Number},

    {"level_name", Kind::Text},
    {"level_end", Kind::Bool},
    {"quest_number", Kind::Number},
    {"quest_name", Kind::Text},
    {"quest_type", Kind::Text},
    {"step", Kind::Number},
    {"step_name", Kind::Text},
    {"event_type", Kind::Text},
    {"event_subtype", Kind::Text},

    {"af_ad", Kind::Text},
    {"af_ad_id", Kind::Text},
    {"campaign", Kind::Text},
    {"calver", Kind::Text},
    {"default_blocks_hash", Kind::Text},

    {"reason", Kind::Text},
    {"start_focus", Kind::Text},
    {"end_focus", Kind::Text},
    {"fg_time", Kind::Number},

    {"sdk_root_created_at", Kind::Text},
    {"config_info_requested_at", Kind::Text},
    {"config_info_requested_duration", Kind::Number},
    {"config_info_received_at", Kind::Text},
    {"config_info_received_duration", Kind::Number},
    {"config_requested_at", Kind::Text},
    {"config_requested_duration", Kind::Number},
    {"config_received_at", Kind::Text},
    {"config_received_duration", Kind::Number},
    {"game_stated_at", Kind::Text},  // misspelt, but the server knows it by this name
    {"game_stated_duration", Kind::Number},
};

using KeyList = std::vector<const KeyOfEvent*>;

KeyList Find(std::string_view names) {
    KeyList found;
    for (const std::string_view name : Split(names, ' ')) {
        if (name == "common") {
            std::ranges::copy(Find(common), std::back_inserter(found));
            continue;
        }
        const auto key = std::ranges::find(keys, name, &KeyOfEvent::key);
        Expect(key != std::end(keys), "The table knows each key of an event.");
        found.push_back(key);
    }
    return found;
}

}  // namespace

std::string_view EventNameOf(EventKind kind) {
    return std::ranges::find(kinds, kind, &KindOfEvent::kind)->name;
}

// Events come by the thousand, so their keys are looked up once.
const KeyList& KeysOf(EventKind kind) {
    static const std::map<EventKind, KeyList> all = [] {
        std::map<EventKind, KeyList> lists;
        for (const KindOfEvent& row : kinds) {
            lists.emplace(row.kind, Find(row.keys));
        }
        return lists;
    }();
    return all.at(kind);
}

}  // namespace sdk
