#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

class Button;

namespace ui {

// A button that is paid for with a video. While there is none, a pulsing sign takes the place of its content.
class StroberAdsView final : public Component {
public:
    void Visit(Fields& f);

    void SetAdsView(bool isAvailable);
    Button& AdButton() const { return *_button; }

private:
    Ref<Button> _button;
    Ref<Object> _content;
    Ref<Object> _strober;
    OptionalRef<Button> _adImageBtn;
    Tween _pulse;
};

}  // namespace ui
