#pragma once

#include "engine/stage/Component.h"

// Lies over the game and needs an answer: while its object is active, nothing else comes forward by itself.
class BackStop final : public Component {
private:
    void Enabled() override;
    void Disabled() override;
};
