#pragma once

#include "engine/stage/Component.h"

class Fields;
class ParticleSystem;

namespace welcome {

// Coins burst over the farm when the earnings of an absence have been taken.
class WelcomeBackFX final : public Component {
public:
    void Visit(Fields& f);

    void ShowFX();

private:
    Ref<ParticleSystem> _particleSystem;
};

}  // namespace welcome
