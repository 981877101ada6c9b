#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Button;
class Label;

namespace ui {

class StroberAdsView;

enum class Payment { Video, AnotherPrice };

// The ways to take what a window offers: for a video, and in some windows for another price. Players who have
// paid to have no videos find one button in their place, which costs nothing.
class PaymentButtons final : public Component {
public:
    void Visit(Fields& f);

    Signal<Payment> clicked;

    void Show(bool isNoAds, bool hasVideos);
    void SetAvailableAds(bool isAvailable);
    void SetAnotherPrice(std::string_view price);
    void EnableAnotherPrice(bool isEnabled);

private:
    void Created() override;

    Ref<StroberAdsView> _video;
    Ref<Button> _withoutVideo;
    OptionalRef<Button> _anotherPrice;
    OptionalRef<Label> _price;
};

}  // namespace ui
