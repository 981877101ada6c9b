#pragma once

#include "definitions/GameEvents.h"

#include <string_view>

namespace shell {
class DefinitionsHolder;
}

namespace gameevents {

// The channels of events as the game's data has them. One of them can come from outside, to be tuned after
// the game was built.
class ChannelDefinitions {
public:
    explicit ChannelDefinitions(const shell::DefinitionsHolder& definitions) : _definitions(definitions) {}

    // Takes the place of the channel of its id. A text with any mistake is logged and changes nothing.
    void TakeRemote(std::string_view text);

    const std::vector<definitions::GameEventChannelModel>& All();

private:
    const shell::DefinitionsHolder& _definitions;
    std::shared_ptr<const definitions::GameEventChannelModel> _remote;
    std::vector<definitions::GameEventChannelModel> _channels;  // read once; levels point into it
};

}  // namespace gameevents
