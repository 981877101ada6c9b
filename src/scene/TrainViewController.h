#pragma once

#include "definitions/Valley.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

class Animator;
class ParticleSystem;

namespace scene {

class GameEventFX;

// The train, which leaves the station when a trip begins, and is back when the trip ends.
class TrainViewController final : public Component {
public:
    void Visit(Fields& f);

    void SetRoute(const definitions::Valley::Train& route, float unit);  // its parent's units per world unit

    // Begins at the station. On a shorter trip the train only stays away for less time: it never drives
    // faster. Cancelled by Reset.
    Promise<> PlayAnimation(float animationLength);  // in seconds
    void Reset();                                    // puts it back at the station
    bool IsPlaying() const { return _isPlaying; }
    Signal<> departed;

private:
    void Created() override;
    void Update(float deltaTime) override;
    void StartTrain();
    void StopTrain();
    void Arrive();
    void Puff();

    std::vector<Ref<Animator>> _animators;  // the engine first
    OptionalRef<ParticleSystem> _steamVfx;
    OptionalRef<ParticleSystem> _steamVfxAnotherPipe;
    OptionalRef<ParticleSystem> _departureDustVfx;
    OptionalRef<ParticleSystem> _arrivalDustVfx;
    OptionalRef<ParticleSystem> _updatedTrainVfx;
    OptionalRef<GameEventFX> _gameEventFx;
    Vec2 _station;
    Vec2 _departure;
    Vec2 _arrival;
    float _movementSpeed = 1;
    Vec2 _cachedPosition;
    Tween _trip;
    bool _isPlaying = false;
};

}  // namespace scene
