#include "welcome/WelcomeBackFX.h"

#include "engine/motion/Particles.h"
#include "engine/stage/ViewFiller.h"

namespace welcome {

void WelcomeBackFX::Visit(Fields& f) { f("particleSystem", _particleSystem); }

void WelcomeBackFX::ShowFX() {
    for (ParticleSystem* particles : _particleSystem->Owner().FindAllInChildren<ParticleSystem>()) {
        particles->Play();
    }
}

}  // namespace welcome

template<>
Type Describe<welcome::WelcomeBackFX>() {
    return Class<welcome::WelcomeBackFX>("Welcome.WelcomeBackFX");
}
