#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Phase.h"

#include <string_view>

class Object;

namespace definitions {
enum class OfferPackPresetEnum;
}

namespace shop {

// What every card in a list of offers can do, whatever it sells.
class IShopBaseItemView {
public:
    virtual ~IShopBaseItemView() = default;

    Callback<void()> onClickBuy;  // set by its current user
    Phase shownItem;              // lasts until it shows something else; for texts that come late

    virtual Object& Root() const = 0;  // to be named, placed, hidden, and given back to the pool

    virtual void SetBadge(bool isVisible) = 0;
    virtual void SetPrice(std::string_view price) = 0;
    virtual void SetLabel(std::string_view label) = 0;
    virtual void SetImage(std::string_view picture) = 0;
    virtual void SetCount(std::string_view count) = 0;
    virtual void SetEnough(bool isEnough) = 0;                   // it can be bought now
    virtual void SetEnabledButton(bool isEnabled) = 0;           // there is something to buy at all
    virtual void SetPreset(definitions::OfferPackPresetEnum) {}  // the background colour, if it has one
};

}  // namespace shop
