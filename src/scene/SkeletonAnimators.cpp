#include "scene/SkeletonAnimators.h"

#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Stage.h"
#include "foundation/Picks.h"
#include "world/Infrastructure.h"
#include "world/Visuals.h"

namespace scene {

namespace {

constexpr EnumName modeNames[] = {{"Random", 0}, {"Sequence", 1}};
constexpr Vec2 roomAround{4, 4};  // around the place where a figure stands, in units of the world

bool IsInSight(const Object& object) {
    const Cameras* cameras = object.OnStage().cameras;
    return !cameras ||
           !Intersection(cameras->world.Visible(), Rect::Around(object.WorldPosition(), roomAround)).Empty();
}

// Null when none can be seen.
Figure* ActiveOf(const std::vector<Ref<Figure>>& figures) {
    for (const Ref<Figure>& figure : figures) {
        if (figure && figure->Owner().ActiveInHierarchy()) {
            return IsInSight(figure->Owner()) ? figure.Get() : nullptr;
        }
    }
    return nullptr;
}

}  // namespace

std::span<const EnumName> NamesOf(AnimationsMode) { return modeNames; }

void RandomIdleSkeletonAnimator::Visit(Fields& f) {
    f("animators", _animators)("randomAnimations", _randomAnimations)("mode", _mode);
    f("randomIdleTime", _randomIdleTime)("isIdleOnly", _isIdleOnly);
}

void RandomIdleSkeletonAnimator::Created() {
    for (const Ref<Figure>& figure : _animators) {
        figure->completed.Subscribe(life, [this](const std::string& clip) { Completed(clip); });
    }
}

float RandomIdleSkeletonAnimator::PlayRandomIdle(Entity entity) {
    if (entity.Has<world::CustomAnimActive>()) {
        return 0;
    }
    if (ActiveOf(_animators) && !_randomAnimations.empty()) {
        const bool isRandom = _mode == AnimationsMode::Random;
        _currentAnimationIndex = isRandom ? foundation::RandomIndex(_randomAnimations, _random) : 0;
        PlayCurrent();
    }
    return _random.Float(_randomIdleTime.x, _randomIdleTime.y);
}

void RandomIdleSkeletonAnimator::PlayCurrent() {
    if (Figure* figure = ActiveOf(_animators)) {
        figure->Play(_randomAnimations[static_cast<std::size_t>(_currentAnimationIndex)], false);
    } else {
        Stop();
    }
}

void RandomIdleSkeletonAnimator::Completed(const std::string& clip) {
    if (_currentAnimationIndex < 0 ||
        clip != _randomAnimations[static_cast<std::size_t>(_currentAnimationIndex)]) {
        return;  // not one of this component's clips
    }
    const int next = _currentAnimationIndex + 1;
    if (_mode == AnimationsMode::Sequence && next < static_cast<int>(_randomAnimations.size())) {
        _currentAnimationIndex = next;
        PlayCurrent();
    } else {
        Stop();
    }
}

void RandomIdleSkeletonAnimator::Stop() {
    if (_currentAnimationIndex < 0 || _isIdleOnly) {
        return;
    }
    _currentAnimationIndex = -1;
    for (const Ref<Figure>& figure : _animators) {
        if (figure) {
            figure->FadeToRest(.1f);
        }
    }
}

void SkeletonEatingAnimator::Visit(Fields& f) {
    f("animators", _animators)("eatAnimationName", _eatAnimationName);
}

Promise<> SkeletonEatingAnimator::PlayEat(Entity entity) {
    const Ref<Figure> figure = ActiveOf(_animators);
    if (!figure) {
        co_return;
    }
    entity.Set<world::CustomAnimActive>(true);
    figure->Play(_eatAnimationName, true);
    co_await Tween::Sequence(Owner()).Wait(eatingSeconds).Finished();
    if (entity.Alive()) {
        entity.Set<world::CustomAnimActive>(false);
        if (entity.Has<world::NonSerializableTimer>()) {
            entity.Remove<world::NonSerializableTimer>();  // so it may idle at once
        }
    }
    if (figure) {
        figure->FadeToRest(.1f);
    }
}

void SkeletonSkinRandomizer::Visit(Fields& f) {
    f("randomizeOnEnable", _randomizeOnEnable)("includeDefaultSkin", _includeDefaultSkin);
}

void SkeletonSkinRandomizer::Enabled() {
    if (_randomizeOnEnable) {
        RandomizeSkin();
    }
}

void SkeletonSkinRandomizer::RandomizeSkin() {
    auto& figure = Owner().Require<Figure>();
    std::vector<std::string_view> skins = figure.Skins();
    if (_includeDefaultSkin || skins.empty()) {
        skins.emplace_back();
    }
    figure.SetSkin(foundation::RandomItem(skins, _random));
}

}  // namespace scene

template<>
Type Describe<scene::RandomIdleSkeletonAnimator>() {
    return Class<scene::RandomIdleSkeletonAnimator>("Scene.RandomIdleSkeletonAnimator");
}
template<>
Type Describe<scene::SkeletonEatingAnimator>() {
    return Class<scene::SkeletonEatingAnimator>("Scene.SkeletonEatingAnimator");
}
template<>
Type Describe<scene::SkeletonSkinRandomizer>() {
    return Class<scene::SkeletonSkinRandomizer>("Scene.SkeletonSkinRandomizer");
}
