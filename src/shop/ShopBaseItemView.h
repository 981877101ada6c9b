#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Button;
class Graphic;
class Label;

namespace shop {

// One thing on a card of its own: something for sale, or what was won. A card may lack any of its parts; then
// writing them does nothing.
class ShopBaseItemView : public Component {
public:
    void Visit(Fields& f);

    Callback<void()> onClickBuy;  // of its present user

    virtual void SetBadge(bool isVisible);
    virtual void SetPrice(std::string_view price);
    virtual void SetLabel(std::string_view label);
    virtual void SetImage(std::string_view picture);
    virtual void SetCount(std::string_view count);
    virtual void SetEnough(bool isEnough);          // it can be bought now
    virtual void SetEnabledButton(bool isEnabled);  // there is something to buy at all

protected:
    void Created() override;

private:
    OptionalRef<Button> _btn;
    OptionalRef<Label> _titleLabel;
    OptionalRef<Label> _priceLabel;
    OptionalRef<Label> _countLabel;
    OptionalRef<Graphic> _itemImage;
    OptionalRef<Object> _badgeObject;
};

}  // namespace shop
