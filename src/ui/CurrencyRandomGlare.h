#pragma once

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"

class Fields;

namespace ui {

// Lets a spark flash on a counter's icon now and then: coins and gems glitter.
class CurrencyRandomGlare final : public Component {
public:
    void Visit(Fields& f);

private:
    void Enabled() override { Schedule(); }
    void Disabled() override { _tween.Kill(); }
    void Schedule();

    static std::uint64_t NextSeed();

    Ref<Object> _spark;
    Vec2 _timerRange{5, 15};  // seconds from one to the next
    Random _random{NextSeed()};
    Tween _tween;
};

}  // namespace ui
