#pragma once

#include "engine/core/NewestAnswer.h"
#include "engine/core/Phase.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>
#include <vector>

class Button;
class Label;

namespace world {
struct StepInfo;
}

namespace scene {

// The button below a building: it opens a closed one and upgrades an open one. The next farm in order has a
// larger button of its own. `BuildingPriceSystems` decides what it says and whether it is grey.
class BuildingUpgradeView final : public Component {
public:
    void Visit(Fields& f);

    Signal<> upgradeClicked;
    void Tap();           // for anything else that acts as the button
    Phase shownPurchase;  // until another price for opening the building is shown

    void SetPriceLabel(std::string_view priceLabel);  // an empty one means free
    void AwaitPriceLabel(const Promise<std::string>& priceLabel);
    void UpdateAvailablePurchase(bool isEnough);
    // The level of a farm, how many more the next purchase brings, and how far it is to the next star.
    void SetCountUpgrades(int currentUpgrade, int extraUpgradeCount, const world::StepInfo& step);
    void SetMaxLevel();
    void SetVisibleProgressBar(bool isVisible);
    void SetDisabled(bool isDisabled);
    void SetIsLastBuildingToPurchase(bool isLast);

private:
    void Created() override;
    void UpdateStepFx() const;

    Ref<Button> _uiButton;
    OptionalRef<Object> _uiButtonClickArea;
    Ref<Object> _normal;
    Ref<Object> _disabled;
    Ref<Object> _max;
    Ref<Label> _priceTextFree;
    Ref<Label> _priceTextNormal;
    Ref<Label> _priceTextDisabled;

    Ref<Object> _progressBarObject;
    Ref<Object> _currentFiller;
    Ref<Object> _extraFiller;
    Ref<Label> _countUpgradeText;
    std::vector<Ref<Object>> _stepUpgradeFx;

    OptionalRef<Button> _customUnlockButton;
    OptionalRef<Label> _priceTextToPurchase;
    OptionalRef<Label> _priceTextToPurchaseFree;
    OptionalRef<Object> _exploreEnabledBg;
    OptionalRef<Object> _exploreDisabledBg;

    NewestAnswer _price{life};
    int _level = 0;  // the one shown
    bool _canUpgradeToStep = false;
    bool _isEnoughToUpgrade = false;
};

}  // namespace scene
