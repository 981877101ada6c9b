#include "gameevents/ChannelDefinitions.h"

#include "definitions/Types.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Document.h"
#include "shell/DefinitionsHolder.h"

namespace gameevents {

using namespace definitions;

namespace {

bool IsUsable(const GameEventModel& event) {
    constexpr int mostInSave = 255;
    const auto* cards = dynamic_cast<const ManagerCardEventModel*>(&event);
    return event.id >= 0 && event.id <= mostInSave && event.HasTimeout() && !event.rewards.empty() &&
           event.anotherPrice && !(cards && cards->weight.empty());
}

}  // namespace

void ChannelDefinitions::TakeRemote(std::string_view text) {
    GameEventChannelModel channel;
    JsonMistakes mistakes;
    const bool isJson = ReadJson("the channel from outside", text, DataTypes(), channel, mistakes);
    LogMistakes(mistakes);
    if (isJson && mistakes.empty()) {
        _remote = std::move(channel);
        _channels.clear();
    }
}

const std::vector<GameEventChannelModel>& ChannelDefinitions::All() {
    if (_channels.empty()) {
        _channels = _definitions.All<GameEventChannelModel>();
        for (GameEventChannelModel& channel : _channels) {
            if (_remote && _remote->id == channel.id) {
                channel = *_remote;
            }
            std::erase_if(channel.items, [&channel](const auto& event) {
                const bool isUsable = event && IsUsable(*event);
                if (!isUsable) {
                    LogError("Channel #" + channel.id + " has an event that can't be offered: " +
                             (event ? event->ToString() : "of no kind"));
                }
                return !isUsable;
            });
        }
    }
    return _channels;
}

}  // namespace gameevents

template<>
Type Describe<gameevents::ChannelDefinitions>() {
    return Class<gameevents::ChannelDefinitions>("GameEvents.ChannelDefinitions")
        .Needs<shell::DefinitionsHolder>();
}
