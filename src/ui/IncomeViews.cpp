#include "ui/IncomeViews.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Looks.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewFiller.h"
#include "foundation/FormattingUtils.h"
#include "foundation/ScientificNotation.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace ui {

void FameMultView::Visit(Fields& f) { f("text", _text); }
void FameMultView::SetValue(double value) { _text->SetText("x" + foundation::ToShortString(value)); }

void IdleIncomeView::Visit(Fields& f) { f("text", _text); }
void IdleIncomeView::SetValue(double value) {
    _text->SetText(foundation::ToPerSeconds(value, Owner().OnStage().looks->texts));
}

void DecreasedIncomeView::Visit(Fields& f) {
    f("decreasedTxt", _decreasedTxt)("btn", _btn);
    f("30PercentColor", _30PercentColor)("60PercentColor", _60PercentColor);
}

void DecreasedIncomeView::Created() {
    _btn->clicked.Subscribe(life, [this] { clicked.Raise(); });
}

void DecreasedIncomeView::Show(float percent) {
    constexpr float least = .3f;
    constexpr float most = .6f;
    const float shown = std::clamp(percent, 0.f, most);
    if (shown < least) {
        Hide();
        return;
    }
    Owner().SetActive(true);
    const std::string text = fmt::format("-{}%", std::lround(shown * 100));
    const Color color = Mix(_30PercentColor, _60PercentColor, (shown - least) / least);
    _decreasedTxt->SetText(foundation::GetColoredRichText(text, color));
}

void DecreasedIncomeView::Hide() { Owner().SetActive(false); }

void DecreasedIncomeView::Enabled() {
    _pulse = Tween(ScaleTo(Owner(), {1.2f, 1.2f}, .5f)).Loops(-1, Tween::Loop::BackAndForth);
}

void DecreasedIncomeView::Disabled() {
    _pulse.Kill();
    Owner().scale = {1, 1};
}

}  // namespace ui

template<>
Type Describe<ui::CurrencyPanelView>() {
    return Class<ui::CurrencyPanelView>("Ui.CurrencyPanelView");
}
template<>
Type Describe<ui::FameMultView>() {
    return Class<ui::FameMultView>("Ui.FameMultView");
}
template<>
Type Describe<ui::IdleIncomeView>() {
    return Class<ui::IdleIncomeView>("Ui.IdleIncomeView");
}
template<>
Type Describe<ui::DecreasedIncomeView>() {
    return Class<ui::DecreasedIncomeView>("Ui.DecreasedIncomeView");
}
