#pragma once

#include "definitions/TutorialTriggers.h"
#include "engine/core/Signal.h"

#include <deque>

class Scope;

namespace tutorial {

// Watches for the moments at which steps of the tutorial begin, until the level ends.
class TutorialTriggerFactory {
public:
    explicit TutorialTriggerFactory(Scope& scope) : _scope(scope) {}

    // Raises the signal each time, perhaps inside this call.
    void Watch(const definitions::ITutorialTriggerNode& trigger, Signal<>& triggered);

    // For triggers that wait for several others: a signal for each, and which have happened.
    struct Group {
        std::deque<Signal<>> each;
        std::vector<bool> happened;
    };
    Group& NewGroup(std::size_t size);

private:
    Scope& _scope;
    std::deque<Group> _groups;
};

}  // namespace tutorial
