#pragma once

#include "engine/stage/Object.h"

#include <vector>

class Figure;
class Fields;
class ParticleSystem;

namespace scene {

// A short effect of a building, such as the dust while it is built. Whoever plays it also stops it, usually
// after its duration.
class AbstractVfxPlayer : public Component {
public:
    void Visit(Fields& f);

    void Play();  // with the objects gone that it stands for
    virtual void Stop() = 0;
    virtual float GetDuration() const = 0;  // in seconds

protected:
    virtual void OnPlay() = 0;

private:
    std::vector<Ref<Object>> _objectsToDisableOnPlay;
};

class ParticleVfxPlayer final : public AbstractVfxPlayer {
public:
    void Visit(Fields& f);

    void Stop() override;  // what flies already ends its flight
    float GetDuration() const override;

private:
    void OnPlay() override;

    Ref<ParticleSystem> _particleSystem;
};

// Plays a clip of a figure, which nobody sees before and after.
class FigureVfxPlayer final : public AbstractVfxPlayer {
public:
    void Visit(Fields& f);

    void Stop() override;
    float GetDuration() const override { return _duration; }

private:
    void OnPlay() override;

    Ref<Figure> _figure;
    std::string _clip;
    float _duration = 1;
};

}  // namespace scene
