#include "shelter/CounterViews.h"

#include "engine/core/Expect.h"
#include "engine/device/Localisation.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/ScientificNotation.h"
#include "shelter/UnitsController.h"

#include <fmt/format.h>

namespace shelter {

using persistence::ShopBuyMode;

void EconomyView::Visit(Fields& f) { f("money", _money)("coin", _coin); }

void EconomyView::Created() {
    Owner().OnStage().refused.Subscribe(life, [this](std::string_view why) {
        if (why == "not_enough_money") {
            Owner().Require<Animator>().PlayClip("lack");
        }
    });
}

void EconomyView::Show(double money) { _money->SetText(foundation::ToShortString(money)); }

void EconomyView::Receive() {
    _coin->scale = {1, 1};
    KillTweens(*_coin);
    Tween(PunchScale(*_coin, {.25f, .25f}, .25f, 2, .5f));
}

void UnitsDamageView::Visit(Fields& f) { f("damage", _damage)("boostEffect", _boostEffect); }

void UnitsDamageView::Show(const UnitsController& units) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _damage->SetText(foundation::ToPerSecondsMiniGame(units.TotalDamage(), texts));
    if (_boostEffect->ActiveSelf() == units.HasDamageMultiplication()) {
        return;
    }
    _boostEffect->SetActive(units.HasDamageMultiplication());
    _flicker.Kill();
    if (units.HasDamageMultiplication()) {
        Flicker();
    }
}

void UnitsDamageView::Flicker() {
    const auto to = [this](float height, float seconds) {
        return ScaleTo(*_boostEffect, _flameScale * Vec2{1, height}, seconds, Ease::InOutSine);
    };
    _flicker =
        Tween::Sequence(*_boostEffect).Then(to(1.1f, .11f)).Then(to(.9f, .17f)).Then(to(1, .09f)).Loops(-1);
}

void ShopBuyModeView::Visit(Fields& f) {
    f("switchButton", switchButton)("mode", _mode)("dots", _dots);
    f("currentColor", _currentColor)("otherColor", _otherColor);
}

void ShopBuyModeView::Show(ShopBuyMode mode) {
    switch (mode) {
        case ShopBuyMode::X1:
            _mode->SetText("x1");
            break;
        case ShopBuyMode::X10:
            _mode->SetText("x10");
            break;
        case ShopBuyMode::Max:
            _mode->SetTerm("MiniGames/Shelter/UI/Gameplay/Maxed");
            break;
        default:
            Fail(fmt::format("Given shop buy mode convertation to string is not supported, value is ${}!",
                             static_cast<int>(mode)));
    }
    for (int dot = 0; dot < static_cast<int>(_dots.size()); ++dot) {
        const bool isCurrent = dot == static_cast<int>(mode);
        _dots[dot]->GetGraphic()->color = isCurrent ? _currentColor : _otherColor;
        _dots[dot]->scale = isCurrent ? Vec2{1.2f, 1.2f} : Vec2{1, 1};
    }
}

}  // namespace shelter

template<>
Type Describe<shelter::EconomyView>() {
    return Class<shelter::EconomyView>("Shelter.EconomyView");
}
template<>
Type Describe<shelter::UnitsDamageView>() {
    return Class<shelter::UnitsDamageView>("Shelter.UnitsDamageView");
}
template<>
Type Describe<shelter::ShopBuyModeView>() {
    return Class<shelter::ShopBuyModeView>("Shelter.ShopBuyModeView");
}
