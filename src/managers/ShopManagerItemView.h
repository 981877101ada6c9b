#pragma once

#include "shop/ShopBaseItemView.h"

#include <string>
#include <vector>

class Animator;

namespace definitions {
enum class ManagerCardType;
}

namespace ui {
class UIMaterialReplace;
}

namespace managers {

// The card of a manager, an animal or a device, everywhere in the game. One that the player doesn't own yet
// has no colour.
class ShopManagerItemView final : public shop::ShopBaseItemView {
public:
    void Visit(Fields& f);

    Callback<void()> onClickCard;       // set by its current user
    void SetTappable(bool isTappable);  // else taps go to what the card lies on

    void SetCount(std::string_view count) override;
    void EnableExtraCount(bool isEnabled);

    void SetName(std::string_view name);
    void SetManagerType(definitions::ManagerCardType type);
    void SetManagerIcon(std::string_view picture);
    void SetResourceIcon(std::string_view picture);
    void SetCurrentMultiplier(float multiplier);

    // What a collection adds to it.
    void SetAvailableCollection(bool isAvailable);
    void SetStatsIcon(std::string_view picture);
    void SetStatsText(std::string_view text);
    void SetStatsEnabled(bool isEnabled);

    void SetOpened(bool isOpened);
    void SetAvailableUpgrade(bool isAvailable);
    void SetCardsCount(int current, int required);
    void EnableCardsCount(bool isEnabled);
    void SetMaxLevel();
    void SetUpgradeLevel(int level);
    void Celebrate();  // when the manager is hired

private:
    void Created() override;
    void UpdateMaterials();

    Ref<Button> _cardButton;
    Ref<Label> _nameText;
    Ref<Label> _multiplierText;
    Ref<Label> _statsText;
    Ref<Label> _currentLevelText;
    Ref<Label> _countCardsText;
    Ref<Graphic> _resourceIcon;
    Ref<Graphic> _statsIcon;
    Ref<Graphic> _cardIcon;
    Ref<Graphic> _typeBackground;
    std::vector<std::string> _typeSprites;  // indexed by ManagerCardType
    std::vector<Ref<Graphic>> _disableStats;
    Ref<Object> _countObject;
    Ref<Object> _availableUpgradeFx;
    Ref<Object> _availableUpgradeArrow;
    Ref<Object> _skillGo;
    Ref<Object> _upgradeExcludeFromFx;
    Ref<Object> _fillProgress;
    Ref<ui::UIMaterialReplace> _disabledFX;
    Ref<Animator> _animator;

    bool _isOpened = false;
    bool _isStatsEnabled = false;
};

}  // namespace managers
