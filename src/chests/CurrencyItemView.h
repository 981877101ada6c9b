#pragma once

#include "engine/stage/Component.h"

#include <string_view>

class Fields;
class Graphic;
class Label;

namespace chests {

// A card of gems, pies, coins or points.
class CurrencyItemView final : public Component {
public:
    void Visit(Fields& f);

    void SetName(std::string_view text);
    void SetCurrencyIcon(std::string_view picture);
    void SetAmount(std::string_view text);  // without the x

private:
    Ref<Label> _nameText;
    Ref<Graphic> _cardIcon;
    Ref<Label> _amountText;
};

}  // namespace chests
