#include "shop/DynamicShopPackListView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "shop/DynamicShopPackItemView.h"
#include "shop/ShopPackBadgeView.h"
#include "ui/CallOnTap.h"

namespace shop {

void DynamicShopPackListView::LayoutInfo::Visit(Fields& f) { f("root", root)("refPoints", refPoints); }

void DynamicShopPackListView::Visit(Fields& f) {
    f("layouts", _layouts)("bg", _bg)("btBuy", _btBuy)("lbPrice", _lbPrice)("lbTitle", _lbTitle);
    f("txtFakePrice", _txtFakePrice)("fakePrice", _fakePrice)("discountLabels", _discountLabels);
    f("offerBackgroundPresets", _offerBackgroundPresets)("titleOutlines", _titleOutlines);
}

void DynamicShopPackListView::Created() { ui::CallOnTap(*_btBuy, life, onClickBuy); }

void DynamicShopPackListView::SetItems(LayoutType type, const std::vector<DynamicShopPackItemView*>& items,
                                       foundation::ObjectPool& pool) {
    ClearItems();
    const auto chosen = static_cast<std::size_t>(type);
    if (items.empty() || chosen >= _layouts.size()) {
        return;
    }
    for (std::size_t i = 0; i < _layouts.size(); ++i) {
        _layouts[i].root->SetActive(i == chosen);
    }
    _pool = &pool;
    for (DynamicShopPackItemView* item : items) {
        _items.emplace_back(item->Owner());
    }
    const std::vector<Ref<Object>>& places = _layouts[chosen].refPoints;
    for (std::size_t i = 0; i < places.size(); ++i) {
        places[i]->SetActive(i < _items.size());
        if (i < _items.size()) {
            _items[i]->SetParent(*places[i]);
        }
    }
    for (std::size_t i = places.size(); i < _items.size(); ++i) {
        _items[i]->SetActive(false);  // there is no place for it
    }
}

void DynamicShopPackListView::ClearItems() {
    for (const Ref<Object>& item : std::exchange(_items, {})) {
        _pool->Recycle(item.Get());
    }
}

void DynamicShopPackListView::SetPreset(definitions::OfferPackPresetEnum preset) {
    if (const auto index = static_cast<std::size_t>(preset); index < _offerBackgroundPresets.size()) {
        _bg->SetPicture(_offerBackgroundPresets[index]);
        _lbTitle->style.outline = _titleOutlines[index];
    }
}

void DynamicShopPackListView::SetPrice(std::string_view price) { _lbPrice->SetText(price); }
void DynamicShopPackListView::SetLabel(std::string_view label) { _lbTitle->SetText(label); }
void DynamicShopPackListView::SetEnough(bool isEnough) { _btBuy->SetInteractable(isEnough); }
void DynamicShopPackListView::SetEnabledButton(bool isEnabled) { _btBuy->Owner().SetActive(isEnabled); }
void DynamicShopPackListView::SetFakePrice(std::string_view price) { _txtFakePrice->SetText(price); }

}  // namespace shop

template<>
Type Describe<shop::DynamicShopPackListView>() {
    return Class<shop::DynamicShopPackListView>("Shop.DynamicShopPackListView");
}
