#pragma once

#include "engine/stage/ViewFiller.h"

#include <string_view>

class Label;

namespace shop {

// The discount of a pack that is sold in the list. Its object is named after the pack.
class ShopPackBadgeView final : public Component {
public:
    void Visit(Fields& f);

    bool HasPercentOff() const { return _hasPercentOff; }  // else its text never changes
    void SetPercentOff(std::string_view text);

private:
    Ref<Label> _txtPercentOff;
    bool _hasPercentOff = false;
};

}  // namespace shop
