#include "shop/IAPStroberView.h"

#include "engine/stage/ViewFiller.h"

namespace shop {

void IAPStroberView::Visit(Fields& f) { f("wheel", _wheel); }

void IAPStroberView::Created() {
    constexpr float round = 1.6f;  // seconds for one turn of the wheel
    Tween(TurnTo(*_wheel, _wheel->rotation + 360, round, Ease::Linear)).Loops(-1).InRealTime();
}

void IAPStroberView::SetRunning(bool isRunning) {
    _end.Kill();
    if (isRunning) {
        Show();
    } else {
        _end = Tween::Delay(Owner(), noticeStands, [this] { Hide(); }).InRealTime();
    }
}

}  // namespace shop

template<>
Type Describe<shop::IAPStroberView>() {
    return Class<shop::IAPStroberView>("Shop.IAPStroberView");
}
