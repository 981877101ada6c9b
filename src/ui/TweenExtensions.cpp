#include "ui/TweenExtensions.h"

#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"

namespace ui {

Tween PlayScaleAnimation(Object& object, float multiplier, int loops, float duration, Ease ease,
                         float delay) {
    return Tween::Sequence(object)
        .Then(PunchScale(object, {-multiplier, 1.3f * multiplier}, duration, 4))
        .Wait(delay)
        .Eased(ease)
        .Loops(loops);
}

void Bump(Object& object) {
    KillTweens(object);
    Tween::Sequence(object)
        .Then(ScaleTo(object, {1.3f, 1.3f}, .07f))
        .Then(ScaleTo(object, {.95f, .95f}, .11f))
        .Then(ScaleTo(object, {1, 1}, .08f))
        .InRealTime();
}

Tween DoFade(Label& target, float endValue, float duration) {
    const Color outline = target.Owner().OnStage().looks->colors.Get(target.style.outline);
    return Tween(ChangeValue(
        target.Owner(), outline.a, endValue, duration,
        [label = Ref<Label>(target), outline](float alpha) {
            label->style.outline = ToText(outline.WithAlpha(alpha));
        },
        Ease::OutQuad));
}

}  // namespace ui
