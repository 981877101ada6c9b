#include "managers/BuildingManagersView.h"

#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "shell/CloseableView.h"
#include "shell/TitleView.h"

namespace managers {

namespace {

constexpr float feastBegins = .27f;  // in seconds, so that it bursts when the card lands

}  // namespace

void BuildingManagersView::Visit(Fields& f) {
    f("closeableView", _closeableView)("titleView", _titleView);
    f("purchaseAutomationManagerBtn", _purchaseAutomationManagerBtn);
    f("purchaseAutomationManagerPriceText", _purchaseAutomationManagerPriceText);
    f("totalIncomeBonusText", _totalIncomeBonusText);
    f("automationManagerRequiredText", _automationManagerRequiredText);
    f("automationTypeText", _automationTypeText)("otherManagers", _otherManagers);
    f("automationManager", _automationManager)("hired", _hired);
}

void BuildingManagersView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
    _purchaseAutomationManagerBtn->clicked.Subscribe(life,
                                                     [this] { purchaseAutomationManagerClicked.Raise(); });
}

void BuildingManagersView::SetTitleText(std::string_view title) { _titleView->SetText(title); }

void BuildingManagersView::SetTotalIncome(float multiplier) {
    _totalIncomeBonusText->SetText("<sprite name=soft>x" + ToText(multiplier));
}

void BuildingManagersView::SetAutomationManagerText(std::string_view text) {
    _automationManagerRequiredText->SetText(text);
}

void BuildingManagersView::SetAutomationTypeText(std::string_view text) {
    _automationTypeText->SetText(text);
}

void BuildingManagersView::SetPriceAutomationManager(std::string_view price) {
    _price.Drop();
    _purchaseAutomationManagerPriceText->SetText(price);
}

void BuildingManagersView::AwaitPriceAutomationManager(const Promise<std::string>& price) {
    const std::string hire = Owner().OnStage().looks->texts.Translate("Window/BuildingManagerView/Hire");
    _price.Await(price, [this, hire](const std::string& text) {
        _purchaseAutomationManagerPriceText->SetText(hire + " " + text);
    });
}

void BuildingManagersView::SetAvailablePurchaseBtn(bool isAvailable) {
    _purchaseAutomationManagerBtn->Owner().SetActive(isAvailable);
}

void BuildingManagersView::SetAutomationButtonInteractability(bool isEnough) {
    _purchaseAutomationManagerBtn->SetInteractable(isEnough);
}

void BuildingManagersView::SetAffordable(bool isAffordable) {
    _purchaseAutomationManagerBtn->Owner().grey = !isAffordable;
}

void BuildingManagersView::Celebrate() {
    Tween::Delay(*_hired, feastBegins, [this] { _hired->SetActive(true); });
}

}  // namespace managers

template<>
Type Describe<managers::BuildingManagersView>() {
    return Class<managers::BuildingManagersView>("Managers.BuildingManagersView");
}
