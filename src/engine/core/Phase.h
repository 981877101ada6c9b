#pragma once

#include "engine/core/Lifetime.h"

#include <optional>

// A lifetime that can begin anew, for what happens again and again: a visit to a screen, a question to the
// player. Each new phase ends everything that the last one started.
class Phase {
public:
    Phase() { End(); }

    Lifetime& Begin(Lifetime& parent);
    void End() { _life->End(); }

    Lifetime& Life() { return *_life; }  // has ended when nothing is going on
    bool Running() const { return !_life->Ended(); }

private:
    std::optional<Lifetime> _life{std::in_place};
};
