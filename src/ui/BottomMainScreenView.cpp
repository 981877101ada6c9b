#include "ui/BottomMainScreenView.h"

#include "definitions/Buildings.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "ui/BadgeController.h"
#include "ui/LockPanelView.h"

namespace ui {

namespace {

void SetLocked(Button& button, LockPanelView& panel, bool locked, int level) {
    button.SetInteractable(!locked);
    panel.Owner().SetActive(locked);
    if (locked) {
        panel.SetLockLevel(level);
    }
}

}  // namespace

void BottomMainScreenView::Visit(Fields& f) {
    f("upgradeModeBtn", upgradeModeBtn)("shopBtn", shopBtn)("managersBtn", managersBtn);
    f("incomeBoostBtn", incomeBoostBtn)("collectionsBtn", collectionsBtn)("bonusLevelsBtn", bonusLevelsBtn);
    f("miniGameButton", miniGameButton)("backToCampaignBtn", backToCampaignBtn);
    f("campaignLevelBtn", campaignLevelBtn);
    f("newManagerBadge", newManagerBadge)("shopBadge", shopBadge);
    f("bonusLevelsBadge", bonusLevelsBadge)("collectionsBadge", collectionsBadge)("miniGameBadge",
                                                                                  miniGameBadge);
    f("collectionsLock", _collectionsLock)("bonusLevelsLock", _bonusLevelsLock);
    f("upgradeModeValueMax", _upgradeModeValueMax)("upgradeModeValueSingle", _upgradeModeValueSingle);
    f("boost", _boost)("timer", _timer);
    f("activeCoaster", _activeCoaster)("_2XDisabledMultiplier", _2XDisabledMultiplier);
    f("_2XMultiplier", _2XMultiplier)("_4XMultiplier", _4XMultiplier)("_8XMultiplier", _8XMultiplier);
}

void BottomMainScreenView::SetShopBadge(bool value) { shopBadge->SetCount(value ? 1 : 0); }

void BottomMainScreenView::SetUpgradeMode(definitions::UpgradeMode upgradeMode) {
    _upgradeModeValueMax->SetActive(upgradeMode == definitions::UpgradeMode::Max);
    _upgradeModeValueSingle->SetActive(upgradeMode == definitions::UpgradeMode::Single);
}

void BottomMainScreenView::SetUpgradeModeBtnEnabled(bool enabled) {
    upgradeModeBtn->Owner().SetActive(enabled);
}

void BottomMainScreenView::ShowCampaignButton(bool shown) { campaignLevelBtn->Owner().SetActive(shown); }

void BottomMainScreenView::ShowIncomeBoost(bool shown) { _boost->SetActive(shown); }

void BottomMainScreenView::SetTimer(std::string_view time) { _timer->SetText(time); }

void BottomMainScreenView::SetMultiplier(bool isActive, int value) {
    _2XDisabledMultiplier->SetActive(!isActive);
    _timer->Owner().SetActive(isActive);
    _activeCoaster->SetActive(isActive);
    _2XMultiplier->SetActive(isActive && value == 2);
    _4XMultiplier->SetActive(isActive && value == 4);
    _8XMultiplier->SetActive(isActive && value == 8);
}

void BottomMainScreenView::SetCollectionsLocked(bool value, int level) {
    SetLocked(*collectionsBtn, *_collectionsLock, value, level);
}

void BottomMainScreenView::SetBonusLevelsLocked(bool value, int level) {
    SetLocked(*bonusLevelsBtn, *_bonusLevelsLock, value, level);
}

}  // namespace ui

template<>
Type Describe<ui::BottomMainScreenView>() {
    return Class<ui::BottomMainScreenView>("Ui.BottomMainScreenView");
}
