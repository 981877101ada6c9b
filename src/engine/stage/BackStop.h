#pragma once

#include "engine/stage/Component.h"

// Lies over the game: while its object is active, the key that leads back doesn't reach what is behind it.
class BackStop final : public Component {
private:
    void Enabled() override;
    void Disabled() override;
};
