#pragma once

#include "definitions/GameEvents.h"

#include <string_view>

namespace shell {
class DefinitionsHolder;
}

namespace gameevents {

// The event channels of the game's data. One of them can be replaced from outside, to tune a finished build.
class ChannelDefinitions {
public:
    explicit ChannelDefinitions(const shell::DefinitionsHolder& definitions) : _definitions(definitions) {}

    // Replaces the channel with the same id. A text with any mistake is logged and changes nothing.
    void TakeRemote(std::string_view text);

    const std::vector<definitions::GameEventChannelModel>& All();

private:
    const shell::DefinitionsHolder& _definitions;
    std::shared_ptr<const definitions::GameEventChannelModel> _remote;
    std::vector<definitions::GameEventChannelModel> _channels;  // read once; levels point into it
};

}  // namespace gameevents
