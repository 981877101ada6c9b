#pragma once

#include "shop/ShopBaseItemView.h"

namespace chests {
class CollectionItemView;
}

namespace shop {

// A card of a collection for sale.
class ShopCollectionItemView final : public ShopBaseItemView {
public:
    void Visit(Fields& f);

    void SetImage(std::string_view picture) override;

    chests::CollectionItemView& ItemView() const { return *_itemView; }

private:
    void Created() override;

    Ref<chests::CollectionItemView> _itemView;
};

}  // namespace shop
