#include "scene/BuildingUpgradeView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "scene/Shown.h"
#include "shell/FillProgress.h"
#include "ui/TweenExtensions.h"
#include "world/Buildings.h"

#include <algorithm>

namespace scene {

namespace {

// The levels on offer must not read as a part of the present level.
std::string Gain(int levels) {
    return " <style=gain><size=90%>+" + std::to_string(levels) + "</size></style>";
}

}  // namespace

void BuildingUpgradeView::Visit(Fields& f) {
    f("uiButton", _uiButton)("uiButtonClickArea", _uiButtonClickArea);
    f("normal", _normal)("disabled", _disabled)("max", _max);
    f("priceTextFree", _priceTextFree)("priceTextNormal", _priceTextNormal);
    f("priceTextDisabled", _priceTextDisabled)("progressBarObject", _progressBarObject);
    f("currentFiller", _currentFiller)("extraFiller", _extraFiller)("countUpgradeText", _countUpgradeText);
    f("stepUpgradeFx", _stepUpgradeFx)("customUnlockButton", _customUnlockButton);
    f("priceTextToPurchase", _priceTextToPurchase)("priceTextToPurchaseFree", _priceTextToPurchaseFree);
    f("exploreEnabledBg", _exploreEnabledBg)("exploreDisabledBg", _exploreDisabledBg);
}

void BuildingUpgradeView::Created() {
    UpdateStepFx();
    for (Button* button : {_uiButton.Get(), _customUnlockButton.Get()}) {
        if (button) {
            button->clicked.Subscribe(life, [this] { upgradeClicked.Raise(); });
        }
    }
}

void BuildingUpgradeView::Tap() {
    const bool isNextFarm = _customUnlockButton && _customUnlockButton->Owner().ActiveSelf();
    (isNextFarm ? *_customUnlockButton : *_uiButton).Click();
}

void BuildingUpgradeView::AwaitPriceLabel(const Promise<std::string>& priceLabel) {
    _price.Await(priceLabel, [this](const std::string& text) { SetPriceLabel(text); });
}

void BuildingUpgradeView::SetPriceLabel(std::string_view priceLabel) {
    _price.Drop();
    const bool isFree = priceLabel.empty();
    Show(_priceTextFree, isFree);
    Show(_priceTextToPurchaseFree, isFree);
    for (const Ref<Label>& label : {_priceTextNormal, _priceTextDisabled, Ref<Label>(_priceTextToPurchase)}) {
        Show(label, !isFree);
        if (label && !isFree) {
            label->SetText(priceLabel);
        }
    }
}

void BuildingUpgradeView::UpdateAvailablePurchase(bool isEnough) {
    for (Button* button : {_uiButton.Get(), _customUnlockButton.Get()}) {
        if (button) {
            button->SetInteractable(isEnough);
        }
    }
    Show(_uiButtonClickArea, isEnough);
    Show(_normal, isEnough);
    Show(_disabled, !isEnough);
    Show(_exploreEnabledBg, isEnough);
    Show(_exploreDisabledBg, !isEnough);
    Show(_max, false);
    _isEnoughToUpgrade = isEnough;
    UpdateStepFx();
}

void BuildingUpgradeView::SetCountUpgrades(int currentUpgrade, int extraUpgradeCount,
                                           const world::StepInfo& step) {
    const int levels = std::max(step.nextStepLevel - step.stepLevel, 1);
    const auto partOf = [&](int level) {
        return static_cast<float>(level - step.stepLevel) / static_cast<float>(levels);
    };
    const float extra = partOf(currentUpgrade + extraUpgradeCount);
    shell::FillProgress(*_currentFiller, partOf(currentUpgrade));
    shell::FillProgress(*_extraFiller, extra);
    _countUpgradeText->SetText(std::to_string(currentUpgrade) + Gain(extraUpgradeCount));
    if (std::exchange(_level, currentUpgrade) < currentUpgrade) {
        for (const Label* changed :
             {_countUpgradeText.Get(), _priceTextNormal.Get(), _priceTextDisabled.Get()}) {
            ui::Bump(changed->Owner());
        }
    }
    _canUpgradeToStep = extra >= 1;
    UpdateStepFx();
}

void BuildingUpgradeView::SetMaxLevel() {
    _canUpgradeToStep = false;
    UpdateAvailablePurchase(false);
    shell::FillProgress(*_currentFiller, 1);
    SetVisibleProgressBar(false);
    Show(_disabled, false);
    Show(_max, true);
    _uiButton->refusal.clear();
}

void BuildingUpgradeView::SetVisibleProgressBar(bool isVisible) { Show(_progressBarObject, isVisible); }

void BuildingUpgradeView::SetDisabled(bool isDisabled) { Owner().SetActive(!isDisabled); }

void BuildingUpgradeView::SetIsLastBuildingToPurchase(bool isLast) {
    if (_customUnlockButton) {
        Show(_customUnlockButton, isLast);
        Show(_uiButton, !isLast);
        SetVisibleProgressBar(!isLast);
    }
}

// An upgrade button sparkles when the next purchase reaches a step and the player can pay for it.
void BuildingUpgradeView::UpdateStepFx() const {
    for (const Ref<Object>& fx : _stepUpgradeFx) {
        Show(fx, _isEnoughToUpgrade && _canUpgradeToStep);
    }
}

}  // namespace scene

template<>
Type Describe<scene::BuildingUpgradeView>() {
    return Class<scene::BuildingUpgradeView>("Scene.BuildingUpgradeView");
}
