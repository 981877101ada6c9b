#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Button;
class Image;

namespace scene {

// The sign beside a closed farm, which shows what it will make. A tap means the price of the farm, as soon as
// there is one: farms are opened in their order.
class BuildingAwaitingOpenView final : public Component {
public:
    void Visit(Fields& f);

    Signal<> purchaseClicked;
    void SetTappable(bool isTappable) const;

    void SetResourceImage(std::string_view picture) const;

private:
    void Created() override;

    Ref<Button> _buyBtn;
    Ref<Image> _resourceImage;
};

}  // namespace scene
