#pragma once

#include "engine/stage/ViewFiller.h"
#include "shop/IShopBaseItemView.h"

class Button;
class Graphic;
class Label;

namespace ui {
class StroberAdsView;
}

namespace shop {

// One thing on a card of its own: something for sale, or what was won. A card may lack any of its parts;
// setting a missing one does nothing.
class ShopBaseItemView : public Component, public IShopBaseItemView {
public:
    Callback<void()> onRefused;  // a tap on what can't be bought now

    void Visit(Fields& f);

    Object& Root() const override { return Owner(); }

    void SetBadge(bool isVisible) override;
    void SetPrice(std::string_view price) override;
    void SetLabel(std::string_view label) override;
    void SetImage(std::string_view picture) override;
    void SetCount(std::string_view count) override;
    void SetEnough(bool isEnough) override;
    void SetEnabledButton(bool isEnabled) override;

    void SetFree(bool isFree);        // the button is green instead of blue
    void SetWaiting(bool isWaiting);  // for a video; a pulsing sign replaces the price

protected:
    void Created() override;

private:
    OptionalRef<Button> _btn;
    OptionalRef<Label> _titleLabel;
    OptionalRef<Label> _priceLabel;
    OptionalRef<Label> _countLabel;
    OptionalRef<Graphic> _itemImage;
    OptionalRef<Object> _badgeObject;
    OptionalRef<ui::StroberAdsView> _strober;
};

}  // namespace shop
