#include "gameevents/ChannelDefinitions.h"

#include "engine/core/Needs.h"
#include "shell/DefinitionTable.h"
#include "shell/DefinitionsHolder.h"

namespace gameevents {

using namespace definitions;

void ChannelDefinitions::TakeRemote(std::string_view text) {
    static constexpr shell::DefinitionTable table = shell::One<GameEventChannelModel>("The channel");
    if (const std::shared_ptr<void> channel = _definitions.FromOutside(table, text)) {
        _remote = std::static_pointer_cast<GameEventChannelModel>(channel);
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
