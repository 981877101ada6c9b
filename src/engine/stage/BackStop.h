#pragma once

#include "engine/stage/Component.h"

// Lies over the game and wants an answer: while its object is active, whatever would come forward by itself
// stays back.
class BackStop final : public Component {
private:
    void Enabled() override;
    void Disabled() override;
};
