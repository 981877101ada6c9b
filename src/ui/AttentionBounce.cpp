#include "ui/AttentionBounce.h"

#include "engine/core/Fields.h"

namespace ui {

namespace {

constexpr float rest = 3;  // seconds until a button that asks for attention jumps again

}  // namespace

void AttentionBounce::Visit(Fields& f) { f("strength", _strength); }

void AttentionBounce::Enabled() {
    const auto stretched = [this](float x, float y) { return Mix(Vec2{1, 1}, {x, y}, _strength); };
    _tween = Tween::Sequence(Owner());
    for (int i = 0; i < 2; ++i) {
        _tween.Then(ScaleTo(Owner(), stretched(.8f, 2), .3f, Ease::InOutQuad))
            .Then(ScaleTo(Owner(), stretched(1.7f, .9f), .2f, Ease::InOutQuad))
            .Then(ScaleTo(Owner(), {1, 1}, .2f, Ease::InOutQuad));
    }
    _tween.Wait(rest).Loops(-1).InRealTime();
}

void AttentionBounce::Disabled() {
    _tween.Kill();
    Owner().scale = {1, 1};
}

}  // namespace ui

template<>
Type Describe<ui::AttentionBounce>() {
    return Class<ui::AttentionBounce>("Ui.AttentionBounce");
}
