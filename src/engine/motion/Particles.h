#pragma once

#include "engine/core/Random.h"
#include "engine/core/Signal.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Stepper.h"

#include <string>
#include <vector>

class Fields;

// One of many small things that fly: a coin, a spark, a puff of steam.
struct Particle {
    Vec2 position;  // from the emitter, or in the root's coordinates when the system leaves them behind
    Vec2 velocity;
    float rotation;
    float spin;
    float size;
    float lifetime;
    float remaining;  // at 0 it disappears
    int picture;
};

// How an emitter throws its particles, unless its view file says otherwise. Angles are in degrees, 0 to the
// right and 90 upwards.
struct ParticleSettings {
    void Visit(Fields& f);

    std::vector<std::string> pictures;
    float duration = 1;  // of one cycle
    bool loop = false;
    int burst = 0;        // at the start of each cycle
    float rate = 0;       // further ones per second
    int most = 100;       // that fly at the same time
    Vec2 lifetime{1, 1};  // from, to: each particle gets a random one between them
    Vec2 speed{100, 100};
    Vec2 direction{0, 360};
    Vec2 size{1, 1};  // of its picture
    Vec2 spin;        // degrees a second
    Vec2 area;        // around the emitter, where they begin
    Vec2 gravity;
    float drag = 0;             // part of the speed that is lost in a second
    float grow = 1;             // size at its end, compared to its beginning
    float fade = .7f;           // part of its life after which it begins to vanish
    bool leavesBehind = false;  // particles stay where they are when the emitter moves
};

// Throws particles and moves them. Other code may read and steer them after each step.
class ParticleSystem final : public Graphic, private Stepper {
public:
    ParticleSettings settings;
    bool playsAtStart = true;
    float timeScale = 1;

    void Visit(Fields& f);

    void Play();
    void Stop();  // particles that already fly go on to their end
    bool IsPlaying() const { return _playing; }
    bool IsAlive() const { return _playing || !_particles.empty(); }
    float Time() const { return _time; }  // in the current cycle

    std::vector<Particle>& Particles() { return _particles; }

    Signal<> ended;  // the last particle has gone, and no more will come

    bool Roams() const override { return true; }
    void Draw(Painter& painter, Rect room) override;

private:
    void Enabled() override;
    void Disabled() override;
    void Step(StepTime time) override;
    void Emit(int count);
    float Drawn(Vec2 range) { return _random.Float(range.x, range.y); }
    void Move(float seconds);

    Random _random{NextSeed()};
    std::vector<Particle> _particles;
    bool _playing = false;
    float _time = 0;
    float _due = 0;  // how much of the next particle in the steady stream is due

    static std::uint64_t NextSeed();
};
