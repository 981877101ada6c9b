#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Label;

namespace definitions {
enum class UpgradeMode;
}

namespace ui {

class BadgeController;
class LockPanelView;

// The bar below the farm: the buttons that lead to everything else, and how long the boost of all income
// still lasts.
class BottomMainScreenView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void SetShopBadge(bool value);
    void SetUpgradeMode(definitions::UpgradeMode upgradeMode);
    void SetUpgradeModeBtnEnabled(bool enabled);
    void ShowCampaignButton(bool shown);
    void ShowIncomeBoost(bool shown);

    void SetTimer(std::string_view time);
    void SetMultiplier(bool isActive, int value);                   // only 2, 4 and 8 have a mark
    Object& XMultiplier() const { return *_2XDisabledMultiplier; }  // the mark while nothing is boosted

    void SetCollectionsLocked(bool value, int level = 0);  // the town that opens them
    void SetBonusLevelsLocked(bool value, int level = 0);

    Ref<Button> upgradeModeBtn;
    Ref<Button> shopBtn;
    Ref<Button> managersBtn;
    Ref<Button> incomeBoostBtn;
    Ref<Button> collectionsBtn;
    Ref<Button> bonusLevelsBtn;
    Ref<Button> miniGameButton;
    Ref<Button> backToCampaignBtn;
    Ref<Button> campaignLevelBtn;

    Ref<BadgeController> newManagerBadge;
    Ref<BadgeController> shopBadge;
    Ref<BadgeController> bonusLevelsBadge;
    Ref<BadgeController> collectionsBadge;
    Ref<BadgeController> miniGameBadge;

private:
    void Created() override { ShowCampaignButton(false); }

    Ref<LockPanelView> _collectionsLock;
    Ref<LockPanelView> _bonusLevelsLock;
    Ref<Object> _boost;  // with the room around its button
    Ref<Object> _upgradeModeValueMax;
    Ref<Object> _upgradeModeValueSingle;
    Ref<Label> _timer;
    Ref<Object> _2XDisabledMultiplier;
    Ref<Object> _2XMultiplier;
    Ref<Object> _4XMultiplier;
    Ref<Object> _8XMultiplier;
    Ref<Object> _activeCoaster;
};

}  // namespace ui
