#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Button;
class Image;

namespace scene {

// The sign beside a closed farm, which shows what the farm will make. A tap on it counts as a tap on the
// farm's price, once there is one: farms are opened in order.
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
