#include "outside/EventJournal.h"

#include "engine/device/Folder.h"
#include "sdk/PlatformSDKHolder.h"
#include "shell/GameGlobalConfig.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <iterator>

namespace outside {

namespace {

// Leaves out what every platform event says about the player, the device and itself. The town stays.
sdk::EventData OwnFacts(const sdk::EventData& event) {
    constexpr std::string_view others[] = {"event_name", "event_type",   "event_uuid",   "generated_at",
                                           "player_id",  "session_id",   "appsflyer_id", "bundle_id",
                                           "platform",   "event_subtype"};
    JsonNode facts = event.Record();
    std::erase_if(facts.members, [&others](const JsonNode& fact) {
        return std::ranges::find(others, fact.name) != std::end(others);
    });
    return sdk::EventData(std::move(facts));
}

}  // namespace

void EventJournal::OnInitialise() {
    if (_platform) {
        _platform->Root().Network().tracked.Subscribe(life, [this](const sdk::EventData& event) {
            Write("platform", event.Text(event.Has("event_type") ? "event_type" : "event_name"),
                  OwnFacts(event));
        });
    }
}

void EventJournal::Write(std::string_view service, std::string_view event,
                         const sdk::EventData& facts) const {
    if (!_config.eventJournal.empty()) {
        const std::filesystem::path file = std::filesystem::absolute(_config.eventJournal);
        Folder(file.parent_path())
            .Append(file.filename().string(), fmt::format("{} {} {}\n", service, event, facts.ToJson()));
    }
}

}  // namespace outside

template<>
Type Describe<outside::EventJournal>() {
    return Class<outside::EventJournal>("Outside.EventJournal")
        .Needs<Lifetime, shell::GameGlobalConfig, Maybe<sdk::PlatformSDKHolder>>();
}
