#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/ViewFiller.h"

class Button;
class Graphic;
class Label;

namespace shop {

// One thing of a pack that is sold in the list: its picture and how much of it there is.
class DynamicShopPackItemView final : public Component {
public:
    void Visit(Fields& f);

    Callback<void()> onClick;  // of its present user

    void SetImage(std::string_view picture);  // none when it is empty
    void SetCount(std::string_view count);

private:
    void Created() override;

    Ref<Label> _txtAmount;
    Ref<Graphic> _imgIcon;
    OptionalRef<Button> _button;
};

}  // namespace shop
