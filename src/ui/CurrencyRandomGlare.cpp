#include "ui/CurrencyRandomGlare.h"

#include "engine/stage/ViewFiller.h"

namespace ui {

void CurrencyRandomGlare::Visit(Fields& f) { f("spark", _spark)("timerRange", _timerRange); }

std::uint64_t CurrencyRandomGlare::NextSeed() {
    static std::uint64_t seed = 0;
    return ++seed;
}

void CurrencyRandomGlare::Schedule() {
    constexpr float half = .2f;  // of a flash of the coins and gems, in seconds
    _spark->scale = {};
    _spark->rotation = 0;
    _tween = Tween::Sequence(*_spark)
                 .Wait(_random.Float(_timerRange.x, _timerRange.y))
                 .Then(ScaleTo(*_spark, {1, 1}, half))
                 .With(TurnTo(*_spark, 45, half))
                 .Then(ScaleTo(*_spark, {}, half, Ease::InQuad))
                 .With(TurnTo(*_spark, 90, half))
                 .Call([this] { Schedule(); })
                 .InRealTime();
}

}  // namespace ui

template<>
Type Describe<ui::CurrencyRandomGlare>() {
    return Class<ui::CurrencyRandomGlare>("Ui.CurrencyRandomGlare");
}
