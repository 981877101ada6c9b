#include "shelter/UnitUiView.h"

#include "definitions/Shelter.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "foundation/ScientificNotation.h"
#include "shell/FillProgress.h"
#include "shelter/UnitShopController.h"
#include "shelter/UnitsController.h"

#include <algorithm>

namespace shelter {

namespace {

std::string DamageText(double damage, std::string_view sign = "") {
    return "<sprite name=power> " + std::string(sign) + foundation::ToShortString(damage);
}

}  // namespace

void BuyButtonView::Visit(Fields& f) {
    f("button", _button)("damageBlock", _damageBlock)("buyBlock", _buyBlock)("maxBlock", _maxBlock);
    f("price", _price)("pressActionsInterval", _pressActionsInterval);
    f("pressActionsIntervalDecreaseRatio", _pressActionsIntervalDecreaseRatio);
    f("minPressActionsInterval", _minPressActionsInterval);
}

void BuyButtonView::Created() {
    _button->clicked.Subscribe(life, [this] { pressed.Raise(); });
    _button->held.Subscribe(life, [this] { BeginRepeating(); });
}

void BuyButtonView::BeginRepeating() {
    _repeats = true;
    _interval = _pressActionsInterval;
    _sinceLastAction = 0;
    pressed.Raise();
}

void BuyButtonView::Update(float deltaTime) {
    _repeats = _repeats && _button->IsTouched();
    if (!_repeats) {
        return;
    }
    _sinceLastAction += deltaTime;
    if (_sinceLastAction >= _interval) {
        _sinceLastAction -= _interval;
        _interval = std::max(_minPressActionsInterval, _interval * _pressActionsIntervalDecreaseRatio);
        pressed.Raise();
    }
}

// The button is grey while the money doesn't buy even one level.
void BuyButtonView::Show(const Unit& unit, const UnitShopController& shop) {
    const bool canBuy = !unit.IsMaxed() && shop.CanBuyLevel(unit);
    if (_button->IsInteractable() != canBuy) {
        _button->SetInteractable(canBuy);
    }
    _buyBlock->SetActive(!unit.IsBought());
    _damageBlock->Owner().SetActive(unit.IsBought() && !unit.IsMaxed());
    _price->Owner().SetActive(!unit.IsMaxed());
    _maxBlock->SetActive(unit.IsMaxed());
    if (unit.IsMaxed()) {
        _button->refusal.clear();
    } else {
        ShowPurchase(unit, std::max(1, shop.CountUnitAvailableLevels(unit)));
    }
}

void BuyButtonView::ShowPurchase(const Unit& unit, int levels) {
    const int next = unit.Level() + levels;
    _damageBlock->SetText(DamageText(unit.CalculateDamage(next) - unit.Damage(), "+"));
    _price->SetText("<sprite name=money> " +
                    foundation::ToShortString(unit.CalculatePriceForLevelsRange(unit.Level(), next)));
}

void LevelProgressBarView::Visit(Fields& f) {
    f("stageBar", _stageBar)("stageAfterPurchaseBar", _stageAfterPurchaseBar);
    f("levels", _levels)("maxed", _maxed);
}

void LevelProgressBarView::Show(const Unit& unit, int levelsToBuy) {
    using shell::AnimDirection;
    _levels->Owner().SetActive(!unit.IsMaxed());
    _maxed->SetActive(unit.IsMaxed());
    _stageAfterPurchaseBar->SetActive(!unit.IsMaxed());
    if (unit.IsMaxed()) {
        shell::FillProgress(*_stageBar, 1, AnimDirection::None);
        return;
    }
    const std::string added = levelsToBuy > 0 ? "+" + std::to_string(levelsToBuy) : "";
    _levels->SetText(std::to_string(unit.Level()) + added);
    const auto span = static_cast<float>(unit.CurrentStagePassLevel() - unit.CurrentStageStartLevel());
    const auto passed = static_cast<float>(unit.Level() - unit.CurrentStageStartLevel());
    shell::FillProgress(*_stageBar, passed / span, AnimDirection::None);
    shell::FillProgress(*_stageAfterPurchaseBar, (passed + static_cast<float>(levelsToBuy)) / span,
                        AnimDirection::None);
}

void UnitUiView::Visit(Fields& f) {
    f("icon", _icon)("name", _name)("damage", _damage)("baseDamage", _baseDamage);
    f("buyButton", _buyButton)("levelProgressBar", _levelProgressBar);
}

void UnitUiView::AssignUnit(const Unit& unit) {
    _unit = &unit;
    _name->SetTerm(unit.Definition().nameLocalizationKey);
    _icon->SetPicture(unit.Definition().iconId);
}

void UnitUiView::Show(const UnitShopController& shop) {
    const bool isBought = _unit->IsBought();
    _icon->Owner().grey = !isBought;
    _damage->Owner().SetActive(isBought);
    _baseDamage->Owner().SetActive(!isBought);
    _levelProgressBar->Owner().SetActive(isBought);
    _buyButton->Show(*_unit, shop);
    if (isBought) {
        _damage->SetText(DamageText(_unit->Damage()));
        _levelProgressBar->Show(*_unit, shop.CountUnitAvailableLevels(*_unit));
    } else {
        _baseDamage->SetText(DamageText(_unit->Definition().baseDamage));
    }
}

void UnitsUiView::UpdateViews(UnitsController& units, Views& views) {
    for (const Ref<UnitUiView>& row : _rows) {
        Destroy(row->Owner());
    }
    _rows.clear();
    for (const Unit& unit : units.Units()) {
        auto& row = views.Instantiate(_template, Owner()).Require<UnitUiView>();
        row.AssignUnit(unit);
        _rows.emplace_back(row);
    }
}

}  // namespace shelter

template<>
Type Describe<shelter::BuyButtonView>() {
    return Class<shelter::BuyButtonView>("Shelter.BuyButtonView");
}
template<>
Type Describe<shelter::LevelProgressBarView>() {
    return Class<shelter::LevelProgressBarView>("Shelter.LevelProgressBarView");
}
template<>
Type Describe<shelter::UnitUiView>() {
    return Class<shelter::UnitUiView>("Shelter.UnitUiView");
}
template<>
Type Describe<shelter::UnitsUiView>() {
    return Class<shelter::UnitsUiView>("Shelter.UnitsUiView");
}
