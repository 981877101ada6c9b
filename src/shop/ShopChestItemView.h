#pragma once

#include "shop/ShopBaseItemView.h"

namespace shop {

// A chest for sale. The player can look into it first.
class ShopChestItemView : public ShopBaseItemView {
public:
    void Visit(Fields& f);

    Callback<void()> onClickInfo;  // set by its current user

    void SetInfoButtonEnabled(bool isEnabled);

protected:
    void Created() override;

private:
    Ref<Button> _infoButton;
};

// The same inside a pack.
class OfferChestItemView final : public ShopChestItemView {};

}  // namespace shop
