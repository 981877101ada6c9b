#include "scene/VfxPlayers.h"

#include "engine/motion/Figure.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <algorithm>

namespace scene {

void AbstractVfxPlayer::Visit(Fields& f) { f("objectsToDisableOnPlay", _objectsToDisableOnPlay); }

void AbstractVfxPlayer::Play() {
    for (const Ref<Object>& object : _objectsToDisableOnPlay) {
        if (object) {
            object->SetActive(false);
        }
    }
}

void ParticleVfxPlayer::Visit(Fields& f) {
    AbstractVfxPlayer::Visit(f);
    f("particleSystem", _particleSystem);
}

void ParticleVfxPlayer::Play() {
    AbstractVfxPlayer::Play();
    _particleSystem->Owner().SetActive(true);
    _particleSystem->Play();
}

void ParticleVfxPlayer::Stop() { _particleSystem->Stop(); }

float ParticleVfxPlayer::GetDuration() const { return _particleSystem->settings.duration; }

void FigureVfxPlayer::Visit(Fields& f) {
    AbstractVfxPlayer::Visit(f);
    f("figure", _figure)("clip", _clip)("duration", _duration);
}

void FigureVfxPlayer::Play() {
    AbstractVfxPlayer::Play();
    _figure->Owner().SetActive(true);
    _figure->Play(_clip, false, 0);
}

void FigureVfxPlayer::Stop() { _figure->Owner().SetActive(false); }

namespace {

float* PropertyOf(Color& color, std::string_view key) {
    constexpr std::pair<std::string_view, float Color::*> properties[] = {
        {"red", &Color::r}, {"green", &Color::g}, {"blue", &Color::b}, {"alpha", &Color::a}};
    const auto* found = std::ranges::find(properties, key, &std::pair<std::string_view, float Color::*>::first);
    return found == std::end(properties) ? nullptr : &(color.*(found->second));
}

}  // namespace

void MaterialVfxPlayer::MaterialPropSettings::Visit(Fields& f) {
    f("key", key)("startValue", startValue)("endValue", endValue)("duration", duration);
}

void MaterialVfxPlayer::Visit(Fields& f) {
    AbstractVfxPlayer::Visit(f);
    f("animatedProps", _animatedProps)("renderer", _renderer);
}

void MaterialVfxPlayer::Play() {
    AbstractVfxPlayer::Play();
    for (const MaterialPropSettings& one : _animatedProps) {
        if (float* value = PropertyOf(_renderer->color, one.key)) {
            *value = one.startValue;
            Tween(ChangeValue(_renderer->Owner(), one.startValue, one.endValue, one.duration,
                              [value](float now) { *value = now; }));
        }
    }
}

float MaterialVfxPlayer::GetDuration() const {
    float longest = 0;
    for (const MaterialPropSettings& one : _animatedProps) {
        longest = std::max(longest, one.duration);
    }
    return longest;
}

void MaterialAnimationVfxPlayer::Visit(Fields& f) {
    AbstractVfxPlayer::Visit(f);
    f("animation", _animation)("clip", _clip)("buildingRenderer", _buildingRenderer);
    f("vfxMaterial", _vfxMaterial);
}

void MaterialAnimationVfxPlayer::Play() {
    if (_vfxMaterial == Look::Normal) {
        return;
    }
    Stop();
    for (Graphic* graphic : Renderers()) {
        _defaultMaterials.emplace_back(graphic, graphic->look);
        graphic->look = _vfxMaterial;
    }
    _animation->Play(_clip, false, 0);
}

void MaterialAnimationVfxPlayer::Stop() {
    if (const std::string_view playing = _animation->Playing(); playing.empty() || playing == _clip) {
        _animation->FadeToRest(0);
    }
    for (const auto& [graphic, look] : std::exchange(_defaultMaterials, {})) {
        if (graphic) {
            graphic->look = look;
        }
    }
}

float MaterialAnimationVfxPlayer::GetDuration() const { return _animation->DurationOf(_clip); }

std::vector<Graphic*> MaterialAnimationVfxPlayer::Renderers() const {
    Graphic* graphic = _buildingRenderer->FindInChildren<Graphic>(Object::Inactive::Include);
    return graphic ? std::vector<Graphic*>{graphic} : std::vector<Graphic*>();
}

std::vector<Graphic*> SkeletonMaterialAnimationVfxPlayer::Renderers() const {
    return _buildingRenderer->FindAllInChildren<Graphic>(Object::Inactive::Include);
}

}  // namespace scene

template<>
Type Describe<scene::ParticleVfxPlayer>() {
    return Class<scene::ParticleVfxPlayer>("Scene.ParticleVfxPlayer");
}
template<>
Type Describe<scene::MaterialVfxPlayer>() {
    return Class<scene::MaterialVfxPlayer>("Scene.MaterialVfxPlayer");
}
template<>
Type Describe<scene::MaterialAnimationVfxPlayer>() {
    return Class<scene::MaterialAnimationVfxPlayer>("Scene.MaterialAnimationVfxPlayer");
}
template<>
Type Describe<scene::SkeletonMaterialAnimationVfxPlayer>() {
    return Class<scene::SkeletonMaterialAnimationVfxPlayer>("Scene.SkeletonMaterialAnimationVfxPlayer");
}
template<>
Type Describe<scene::FigureVfxPlayer>() {
    return Class<scene::FigureVfxPlayer>("Scene.FigureVfxPlayer");
}
