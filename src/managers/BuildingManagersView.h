#pragma once

#include "engine/core/NewestAnswer.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>
#include <vector>

class Button;
class Label;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

namespace managers {

// Who works for one building, and the button that hires the manager who lets it run by itself.
class BuildingManagersView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;
    Signal<> purchaseAutomationManagerClicked;

    Object& AutomationManager() const { return *_automationManager; }
    const std::vector<Ref<Object>>& OtherManagers() const { return _otherManagers; }

    void SetTitleText(std::string_view title);
    void SetTotalIncome(float multiplier);
    void SetAutomationManagerText(std::string_view text);
    void SetAutomationTypeText(std::string_view text);
    void SetPriceAutomationManager(std::string_view price);
    void AwaitPriceAutomationManager(const Promise<std::string>& price);
    void SetAvailablePurchaseBtn(bool isAvailable);
    void SetAutomationButtonInteractability(bool isEnough);
    void SetAffordable(bool isAffordable);  // only the look
    void Celebrate();                       // the card of the hired manager

private:
    void Created() override;
    void OnShow() override { _hired->SetActive(false); }

    Ref<shell::CloseableView> _closeableView;
    Ref<shell::TitleView> _titleView;
    Ref<Button> _purchaseAutomationManagerBtn;
    Ref<Label> _purchaseAutomationManagerPriceText;
    Ref<Label> _totalIncomeBonusText;
    Ref<Label> _automationManagerRequiredText;
    Ref<Label> _automationTypeText;
    std::vector<Ref<Object>> _otherManagers;
    Ref<Object> _automationManager;
    Ref<Object> _hired;
    NewestAnswer _price{life};
};

}  // namespace managers
