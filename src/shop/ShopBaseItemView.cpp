#include "shop/ShopBaseItemView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "ui/CallOnTap.h"
#include "ui/StroberAdsView.h"

namespace shop {

namespace {

void Write(const Ref<Label>& label, std::string_view text) {
    if (label) {
        label->SetText(text);
    }
}

}  // namespace

void ShopBaseItemView::Visit(Fields& f) {
    f("btn", _btn)("titleLabel", _titleLabel)("priceLabel", _priceLabel)("countLabel", _countLabel);
    f("itemImage", _itemImage)("badgeObject", _badgeObject)("strober", _strober);
}

void ShopBaseItemView::Created() {
    if (_btn) {
        ui::CallOnTap(*_btn, life, onClickBuy);
        _btn->refused.Subscribe(life, [this] {
            if (onRefused) {
                onRefused();
            }
        });
    }
}

void ShopBaseItemView::SetBadge(bool isVisible) {
    if (_badgeObject) {
        _badgeObject->SetActive(isVisible);
    }
}

void ShopBaseItemView::SetPrice(std::string_view price) { Write(_priceLabel, price); }
void ShopBaseItemView::SetLabel(std::string_view label) { Write(_titleLabel, label); }
void ShopBaseItemView::SetCount(std::string_view count) { Write(_countLabel, count); }

void ShopBaseItemView::SetImage(std::string_view picture) {
    if (_itemImage) {
        _itemImage->SetPicture(picture);
    }
}

void ShopBaseItemView::SetEnough(bool isEnough) {
    if (_btn) {
        _btn->SetInteractable(isEnough);
    }
}

void ShopBaseItemView::SetEnabledButton(bool isEnabled) {
    if (_btn) {
        _btn->Owner().SetActive(isEnabled);
    }
}

void ShopBaseItemView::SetFree(bool isFree) {
    if (_btn && _priceLabel) {
        _btn->Owner().GetGraphic()->SetPicture(isFree ? "ui-button-green" : "ui-button-blue");
        _priceLabel->style.outline = isFree ? "green" : "blue";
    }
}

void ShopBaseItemView::SetWaiting(bool isWaiting) {
    if (_strober) {
        _strober->SetAdsView(!isWaiting);
    }
}

}  // namespace shop
