#pragma once

#include "engine/stage/ViewFiller.h"
#include "foundation/ObjectPool.h"
#include "shop/IShopBaseItemView.h"

#include <string>
#include <vector>

class Button;
class Graphic;
class Label;

namespace shop {

class DynamicShopPackItemView;
class ShopPackBadgeView;

// A pack that is sold in the list itself, showing all its contents.
class DynamicShopPackListView final : public Component,
                                      public IShopBaseItemView,
                                      public foundation::IPoolable {
public:
    // Four equal items, one and then two, or two and then one.
    enum class LayoutType { LayoutDefault, Layout12, Layout21 };

    void Visit(Fields& f);

    Object& Root() const override { return Owner(); }

    // Puts the items in the places of that layout. They go back to the pool with this view, or at the next
    // call, even if that brings none.
    void SetItems(LayoutType type, const std::vector<DynamicShopPackItemView*>& items,
                  foundation::ObjectPool& pool);
    void ClearItems();

    void SetPrice(std::string_view price) override;
    void SetLabel(std::string_view label) override;
    void SetPreset(definitions::OfferPackPresetEnum preset) override;
    void SetEnough(bool isEnough) override;
    void SetEnabledButton(bool isEnabled) override;
    void SetBadge(bool) override {}
    void SetCount(std::string_view) override {}
    void SetImage(std::string_view) override {}  // its contents are shown

    void SetFakePrice(std::string_view price);  // the former price, crossed out
    Object* FakePrice() const { return _fakePrice.Get(); }
    const std::vector<Ref<ShopPackBadgeView>>& DiscountLabels() const { return _discountLabels; }

    void OnSpawn() override {}
    void OnDespawn() override { ClearItems(); }

private:
    struct LayoutInfo {
        void Visit(Fields& f);

        Ref<Object> root;
        std::vector<Ref<Object>> refPoints;
    };

    void Created() override;

    std::vector<LayoutInfo> _layouts;  // indexed by LayoutType
    Ref<Graphic> _bg;
    Ref<Button> _btBuy;
    Ref<Label> _lbPrice;
    Ref<Label> _lbTitle;
    Ref<Label> _txtFakePrice;
    OptionalRef<Object> _fakePrice;
    std::vector<Ref<ShopPackBadgeView>> _discountLabels;
    std::vector<std::string> _offerBackgroundPresets;  // pictures, indexed by preset
    std::vector<std::string> _titleOutlines;           // the colours that go with them

    std::vector<Ref<Object>> _items;
    foundation::ObjectPool* _pool = nullptr;  // that the items come from
};

}  // namespace shop
