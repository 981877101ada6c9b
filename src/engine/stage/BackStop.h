#pragma once

#include "engine/stage/Component.h"

// Marks an object that lies over the game and needs an answer: while it is active, nothing else comes forward
// by itself.
class BackStop final : public Component {
private:
    void Enabled() override;
    void Disabled() override;
};
