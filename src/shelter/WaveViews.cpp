#include "shelter/WaveViews.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/ScientificNotation.h"
#include "shell/FillProgress.h"
#include "shelter/WavesController.h"

#include <cmath>

namespace shelter {

namespace {

constexpr int placeOfCurrent = 2;  // in the strip, from 0
constexpr float placeWidth = 74;
constexpr int wavesPerBar = 25;      // after this many waves zombies have one more bar of health
constexpr float numberStays = 2.5f;  // seconds that a new wave's number stays in the middle

}  // namespace

void WaveIndexView::Visit(Fields& f) {
    f("dot", _dot)("commonBlock", _commonBlock)("commonText", _commonText);
    f("currentBlock", _currentBlock)("currentText", _currentText);
}

void WaveIndexView::Show(int index, bool isCurrent, bool hasDot) {
    _dot->SetActive(hasDot);
    _commonBlock->SetActive(index >= 0 && !isCurrent);
    _currentBlock->SetActive(index >= 0 && isCurrent);
    const std::string number = std::to_string(index + 1);
    _commonText->SetText(number);
    _currentText->SetText(number);
}

void WaveIndicesView::Visit(Fields& f) { f("waves", _waves)("band", _band); }

void WaveIndicesView::SetCurrentIndex(int index) {
    int shown = index - placeOfCurrent;
    _band->place.inset.left = placeWidth * static_cast<float>(std::max(-shown, 0));
    for (const Ref<WaveIndexView>& wave : _waves) {
        wave->Show(shown, shown == index, shown > 0 && wave != _waves.front());
        ++shown;
    }
}

void WaveHitPointsView::Visit(Fields& f) {
    f("currentBar", _currentBar)("backgroundBar", _backgroundBar);
    f("hitPoints", _hitPoints)("extraBars", _extraBars);
}

void WaveHitPointsView::Show(const WavesController& waves) {
    const auto bars = static_cast<float>((waves.Index() + 1) / wavesPerBar + 1);
    const float filledBars = waves.HitPointsPercentage() * bars;
    const int barsLeft = static_cast<int>(std::ceil(filledBars));
    _hitPoints->SetText(Owner().OnStage().looks->texts.Translate(
        "MiniGames/Shelter/UI/Gameplay/HitPoints", {foundation::ToShortString(waves.HitPoints())}));
    _extraBars->Owner().SetActive(barsLeft > 1);
    _backgroundBar->SetActive(barsLeft > 1);
    _extraBars->SetText("x" + std::to_string(barsLeft));
    shell::FillProgress(*_currentBar, filledBars - static_cast<float>(std::max(barsLeft - 1, 0)),
                        shell::AnimDirection::None);
}

void CurrentWaveLabel::Visit(Fields& f) { f("label", _label); }

void CurrentWaveLabel::Show(int index) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _label->SetText(texts.Translate("MiniGames/Shelter/UI/Gameplay/Wave") + " " + std::to_string(index + 1));
    if (!_scale.Running()) {
        Owner().scale = {0, 0};
        _scale = Tween::Sequence(Owner())
                     .Then(ScaleTo(Owner(), {1, 1}, .5f, Ease::OutBack))
                     .Wait(numberStays)
                     .Then(ScaleTo(Owner(), {0, 0}, .35f, Ease::InBack));
    }
}

}  // namespace shelter

template<>
Type Describe<shelter::WaveIndexView>() {
    return Class<shelter::WaveIndexView>("Shelter.WaveIndexView");
}
template<>
Type Describe<shelter::WaveIndicesView>() {
    return Class<shelter::WaveIndicesView>("Shelter.WaveIndicesView");
}
template<>
Type Describe<shelter::WaveHitPointsView>() {
    return Class<shelter::WaveHitPointsView>("Shelter.WaveHitPointsView");
}
template<>
Type Describe<shelter::CurrentWaveLabel>() {
    return Class<shelter::CurrentWaveLabel>("Shelter.CurrentWaveLabel");
}
