#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/Touch.h"
#include "engine/stage/ViewFiller.h"

class ParticleSystem;

namespace offers {

// The helicopter with a bonus. A touch catches it, wherever the finger is lifted.
class HeliBonusView final : public Component, public ITouchable {
public:
    void Visit(Fields& f);

    Signal<> onClick;

    void InitFlight(Vec2 startingPosition);
    void PlayClickEffects();
    void Leave();  // it fades away where it is
    void SetPremium(bool isPremium);

private:
    bool TakesTouch() const override { return true; }
    void Pressed(const Finger&) override { onClick.Raise(); }
    void Released(const Finger&, bool) override {}

    OptionalRef<ParticleSystem> _fxOnClick;
    OptionalRef<Object> _premiumFx;
};

}  // namespace offers
