#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/ViewFiller.h"

class Button;
class Graphic;
class Label;

namespace shop {

// One item of a pack that is sold in the list: its picture and amount.
class DynamicShopPackItemView final : public Component {
public:
    void Visit(Fields& f);

    Callback<void()> onClick;  // set by its current user

    void SetImage(std::string_view picture);  // none when the name is empty
    void SetCount(std::string_view count);

private:
    void Created() override;

    Ref<Label> _txtAmount;
    Ref<Graphic> _imgIcon;
    OptionalRef<Button> _button;
};

}  // namespace shop
