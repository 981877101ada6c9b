#include "shop/ShopCollectionItemView.h"

#include "chests/CollectionItemView.h"

namespace shop {

void ShopCollectionItemView::Visit(Fields& f) {
    ShopBaseItemView::Visit(f);
    f("itemView", _itemView);
}

void ShopCollectionItemView::Created() {
    ShopBaseItemView::Created();
    _itemView->SetAmount("");
}

void ShopCollectionItemView::SetImage(std::string_view picture) { _itemView->SetIcon(picture); }

}  // namespace shop

template<>
Type Describe<shop::ShopCollectionItemView>() {
    return Class<shop::ShopCollectionItemView>("Shop.ShopCollectionItemView");
}
