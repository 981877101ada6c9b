#pragma once

#include "engine/stage/ViewFiller.h"
#include "shop/IShopBaseItemView.h"

class Button;
class Graphic;
class Label;

namespace shop {

// One thing of a pack that is sold in the list: its picture and how much of it there is.
class DynamicShopPackItemView final : public Component, public IShopBaseItemView {
public:
    void Visit(Fields& f);

    Object& Root() const override { return Owner(); }

    void SetImage(std::string_view picture) override;  // none when it is empty
    void SetCount(std::string_view count) override;
    void SetBadge(bool) override {}
    void SetPrice(std::string_view) override {}
    void SetLabel(std::string_view) override {}
    void SetEnough(bool) override {}
    void SetEnabledButton(bool) override {}

private:
    void Created() override;

    Ref<Label> _txtAmount;
    Ref<Graphic> _imgIcon;
    OptionalRef<Button> _button;
};

}  // namespace shop
