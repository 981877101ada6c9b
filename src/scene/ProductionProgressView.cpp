#include "scene/ProductionProgressView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Image.h"
#include "engine/stage/Label.h"
#include "scene/Shown.h"

namespace scene {

namespace {

// When goods are ready to be collected.
constexpr float glowDelay = .6f;       // seconds before a full gauge blinks, each time
constexpr float glowHalfCycle = .25f;  // how fast it blinks, in seconds
constexpr float glowAlpha = .3f;       // how faint its rays get

}  // namespace

void ProductionProgressView::Visit(Fields& f) {
    f("resourcePerIterationText", _resourcePerIterationText)("resourceIconImage", _resourceIconImage);
    f("button", _button)("regularFillImage", _regularFillImage)("uniqueFillImage", _uniqueFillImage);
    f("baseBG", _baseBG)("uniqueBuildingView", _uniqueBuildingView)("readyViews", _readyViews)("palingViews",
                                                                                               _palingViews);
    f("tapArea", _tapArea)("centerHouse", _centerHouse);
}

// The gauge jumps when it is tapped.
void ProductionProgressView::Created() {
    if (_tapArea && _centerHouse) {
        _tapArea->SetWorldPosition(_centerHouse->WorldPosition());
    }
    SetUniqueMode(false);
    SetReady(false);
    _button->clicked.Subscribe(life, [this] {
        SetGlow(false);
        _answer = Tween::Sequence(Owner()).Then(PunchScale(Owner(), {-.14f, -.14f}, .3f, 4));
        clicked.Raise();
    });
}

void ProductionProgressView::Tap() { _button->Click(); }

void ProductionProgressView::SetUniqueMode(bool isUnique) {
    Show(_regularFillImage, !isUnique);
    Show(_baseBG, !isUnique);
    Show(_uniqueFillImage, isUnique);
    Show(_uniqueBuildingView, isUnique);
}

void ProductionProgressView::SetResourceProduction(std::string_view label) {
    _resourcePerIterationText->SetText(label);
}

void ProductionProgressView::SetResourceSprite(std::string_view picture) {
    _resourceIconImage->SetPicture(picture);
}

void ProductionProgressView::SetProgressProduction(float progress) {
    if (progress < 1 && _isReady) {
        SetReady(false);
    }
    SetFill(progress);
}

void ProductionProgressView::SetProductionReadyState(bool isReady) {
    if (isReady != _isReady) {
        SetReady(isReady);
    }
    SetFill(0);  // the sign that goods are ready lies over the ring
}

void ProductionProgressView::SetFill(float progress) const {
    _regularFillImage->place.part.x = _uniqueFillImage->place.part.x = progress;
}

void ProductionProgressView::SetReady(bool isReady) {
    _isReady = isReady;
    _button->SetInteractable(isReady);
    if (Image* area = _button->Owner().Find<Image>()) {
        area->SetSolid(isReady);  // until then a finger there drags the valley
    }
    for (const Ref<Object>& view : _readyViews) {
        Show(view, isReady);
    }
    SetGlow(isReady);
}

// The rays behind finished goods fade three times, then the whole gauge jumps twice.
void ProductionProgressView::SetGlow(bool glows) {
    _glow.Kill();
    Owner().scale = {1, 1};
    for (const Ref<Object>& view : _palingViews) {
        view->alpha = 1;
    }
    if (!glows) {
        return;
    }
    _glow = Tween::Sequence(Owner()).Wait(glowDelay);
    for (const float alpha : {glowAlpha, 1.f, glowAlpha, 1.f, glowAlpha, 1.f}) {
        bool together = false;
        for (const Ref<Object>& view : _palingViews) {
            TweenStep fade = FadeTo(*view, alpha, glowHalfCycle, Ease::InOutSine);
            together ? _glow.With(std::move(fade)) : _glow.Then(std::move(fade));
            together = true;
        }
    }
    for (int i = 0; i < 2; ++i) {
        _glow.Then(PunchScale(Owner(), {.1f, .1f}, .35f));
    }
    _glow.Loops(-1);
}

}  // namespace scene

template<>
Type Describe<scene::ProductionProgressView>() {
    return Class<scene::ProductionProgressView>("Scene.ProductionProgressView");
}
