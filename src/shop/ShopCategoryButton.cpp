#include "shop/ShopCategoryButton.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "ui/BadgeController.h"
#include "ui/UIMaterialReplace.h"

namespace shop {

void ShopCategoryButton::Visit(Fields& f) {
    f("materialReplace", _materialReplace)("badgeController", _badgeController);
    f("activeObjects", _activeObjects)("inactiveObjects", _inactiveObjects)("texts", _texts);
    f("categoryButton", _categoryButton)("shopType", _shopType)("nameTerm", _nameTerm);
}

void ShopCategoryButton::Created() {
    _categoryButton->clicked.Subscribe(life, [this] { btnClicked.Raise(_shopType); });
}

void ShopCategoryButton::SetCoasterState(definitions::ShopType chosen) {
    SetActive(_activeObjects, chosen == _shopType);
    SetActive(_inactiveObjects, chosen != _shopType);
}

void ShopCategoryButton::SetActiveState(bool isActive) {
    _categoryButton->SetInteractable(isActive);
    isActive ? _materialReplace->SetNormal() : _materialReplace->SetReplaced();
}

void ShopCategoryButton::SetBadgeState(bool isVisible) { _badgeController->SetCount(isVisible ? 1 : 0); }

void ShopCategoryButton::ApplyTerm() {
    for (const Ref<Label>& text : _texts) {
        text->SetTerm(_nameTerm);
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopCategoryButton>() {
    return Class<shop::ShopCategoryButton>("Shop.ShopCategoryButton");
}
