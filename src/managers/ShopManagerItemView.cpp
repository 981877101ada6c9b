#include "managers/ShopManagerItemView.h"

#include "definitions/Managers.h"
#include "engine/core/Text.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "shell/FillProgress.h"
#include "ui/CallOnTap.h"
#include "ui/UIMaterialReplace.h"

namespace managers {

void ShopManagerItemView::Visit(Fields& f) {
    ShopBaseItemView::Visit(f);
    f("cardButton", _cardButton)("nameText", _nameText)("multiplierText", _multiplierText);
    f("statsText", _statsText)("currentLevelText", _currentLevelText)("countCardsText", _countCardsText);
    f("resourceIcon", _resourceIcon)("statsIcon", _statsIcon)("cardIcon", _cardIcon);
    f("typeBackground", _typeBackground)("typeSprites", _typeSprites)("disableStats", _disableStats);
    f("countObject", _countObject)("availableUpgradeFx", _availableUpgradeFx);
    f("availableUpgradeArrow", _availableUpgradeArrow)("skillGo", _skillGo);
    f("upgradeExcludeFromFx", _upgradeExcludeFromFx)("fillProgress", _fillProgress);
    f("disabledFX", _disabledFX)("animator", _animator);
}

void ShopManagerItemView::Created() {
    ShopBaseItemView::Created();
    ui::CallOnTap(*_cardButton, life, onClickCard);
    shell::FillProgress(*_fillProgress, 0, shell::AnimDirection::None);
}

void ShopManagerItemView::SetTappable(bool isTappable) { _cardButton->SetOn(isTappable); }

void ShopManagerItemView::SetCount(std::string_view count) {
    ShopBaseItemView::SetCount("x" + std::string(count));
}

void ShopManagerItemView::EnableExtraCount(bool isEnabled) { _countObject->SetActive(isEnabled); }
void ShopManagerItemView::SetName(std::string_view name) { _nameText->SetText(name); }
void ShopManagerItemView::SetManagerIcon(std::string_view picture) { _cardIcon->SetPicture(picture); }
void ShopManagerItemView::SetResourceIcon(std::string_view picture) { _resourceIcon->SetPicture(picture); }

void ShopManagerItemView::SetManagerType(definitions::ManagerCardType type) {
    if (const auto kind = static_cast<std::size_t>(type); kind < _typeSprites.size()) {
        _typeBackground->SetPicture(_typeSprites[kind]);
    }
}

void ShopManagerItemView::SetCurrentMultiplier(float multiplier) {
    _multiplierText->SetText("x" + ToText(multiplier));
}

void ShopManagerItemView::SetAvailableCollection(bool isAvailable) { _skillGo->SetActive(isAvailable); }
void ShopManagerItemView::SetStatsIcon(std::string_view picture) { _statsIcon->SetPicture(picture); }
void ShopManagerItemView::SetStatsText(std::string_view text) { _statsText->SetText(text); }

void ShopManagerItemView::SetStatsEnabled(bool isEnabled) {
    _isStatsEnabled = isEnabled;
    _statsText->Owner().SetActive(isEnabled);
    UpdateMaterials();
}

void ShopManagerItemView::SetOpened(bool isOpened) {
    _isOpened = isOpened;
    UpdateMaterials();
}

// When the whole card is grey, no part is greyed separately.
void ShopManagerItemView::UpdateMaterials() {
    _disabledFX->SetNormal();
    for (const Ref<Graphic>& stat : _disableStats) {
        stat->look = _isOpened && !_isStatsEnabled ? Look::Grey : Look::Normal;
    }
    if (!_isOpened) {
        _disabledFX->SetReplaced();
    }
}

void ShopManagerItemView::SetAvailableUpgrade(bool isAvailable) {
    _availableUpgradeFx->SetActive(isAvailable);
    _availableUpgradeArrow->SetActive(isAvailable);
    _disabledFX->SetObjectExcluded(*_upgradeExcludeFromFx, isAvailable);
    _animator->PlayClip(isAvailable ? "ready" : "rest");
}

void ShopManagerItemView::SetCardsCount(int current, int required) {
    _countCardsText->SetText(std::to_string(current) + "/" + std::to_string(required));
    const float part = required > 0 ? static_cast<float>(current) / static_cast<float>(required) : 1;
    shell::FillProgress(*_fillProgress, part, shell::AnimDirection::None);
}

void ShopManagerItemView::EnableCardsCount(bool isEnabled) { _fillProgress->Parent()->SetActive(isEnabled); }

void ShopManagerItemView::SetMaxLevel() {
    _countCardsText->SetTerm("Status/Max");
    shell::FillProgress(*_fillProgress, 1, shell::AnimDirection::None);
    SetAvailableUpgrade(false);
}

void ShopManagerItemView::SetUpgradeLevel(int level) { _currentLevelText->SetText(std::to_string(level)); }

void ShopManagerItemView::Celebrate() { _animator->PlayClip("bought"); }

}  // namespace managers

template<>
Type Describe<managers::ShopManagerItemView>() {
    return Class<managers::ShopManagerItemView>("Managers.ShopManagerItemView");
}
