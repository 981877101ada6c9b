#pragma once

#include "engine/draw/Look.h"
#include "engine/stage/Object.h"

#include <vector>

class Figure;
class Fields;
class Graphic;
class ParticleSystem;

namespace scene {

// A short effect of a building, such as the dust while it is being built. The caller that plays it also stops
// it, usually after its duration.
class AbstractVfxPlayer : public Component {
public:
    void Visit(Fields& f);

    virtual void Play();  // hides the objects that it replaces
    virtual void Stop() = 0;
    virtual float GetDuration() const = 0;  // in seconds

private:
    std::vector<Ref<Object>> _objectsToDisableOnPlay;
};

class ParticleVfxPlayer final : public AbstractVfxPlayer {
public:
    void Visit(Fields& f);

    void Play() override;
    void Stop() override;  // particles that already fly finish their flight
    float GetDuration() const override;

private:
    Ref<ParticleSystem> _particleSystem;
};

// Plays a clip of a figure, which is hidden before and after.
class FigureVfxPlayer final : public AbstractVfxPlayer {
public:
    void Visit(Fields& f);

    void Play() override;
    void Stop() override;
    float GetDuration() const override { return _duration; }

private:
    Ref<Figure> _figure;
    std::string _clip;
    float _duration = 1;
};

// Changes the tint of a picture from one value to another.
class MaterialVfxPlayer final : public AbstractVfxPlayer {
public:
    struct MaterialPropSettings {
        void Visit(Fields& f);

        std::string key;  // red, green, blue or alpha
        float startValue = 0;
        float endValue = 1;
        float duration = 1;
    };

    void Visit(Fields& f);

    void Play() override;
    void Stop() override {}  // the change runs to its end
    float GetDuration() const override;

private:
    std::vector<MaterialPropSettings> _animatedProps;
    Ref<Graphic> _renderer;
};

// Plays a clip in which a picture has another look. It hides no objects, because the picture itself is shown.
class MaterialAnimationVfxPlayer : public AbstractVfxPlayer {
public:
    void Visit(Fields& f);

    void Play() override;
    void Stop() override;
    float GetDuration() const override;

protected:
    virtual std::vector<Graphic*> Renderers() const;

    Ref<Object> _buildingRenderer;

private:
    Ref<Figure> _animation;
    std::string _clip;
    Look _vfxMaterial = Look::Normal;  // Normal: nothing changes, and no clip is played
    std::vector<std::pair<Ref<Graphic>, Look>> _defaultMaterials;
};

// The same for a figure with all its parts.
class SkeletonMaterialAnimationVfxPlayer final : public MaterialAnimationVfxPlayer {
private:
    std::vector<Graphic*> Renderers() const override;
};

}  // namespace scene
