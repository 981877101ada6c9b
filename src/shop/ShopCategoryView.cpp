#include "shop/ShopCategoryView.h"

namespace shop {

void ShopCategoryView::Visit(Fields& f) { f("name", _name)("content", _content); }

}  // namespace shop

template<>
Type Describe<shop::ShopCategoryView>() {
    return Class<shop::ShopCategoryView>("Shop.ShopCategoryView");
}
