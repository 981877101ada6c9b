#include "windows/IAPStroberView.h"

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

namespace windows {

void IAPStroberView::Visit(Fields& f) { f("wheel", _wheel); }

void IAPStroberView::Created() {
    constexpr float round = 1.6f;
    Tween(TurnTo(*_wheel, _wheel->rotation + 360, round, Ease::Linear)).Loops(-1).InRealTime();
}

}  // namespace windows

template<>
Type Describe<windows::IAPStroberView>() {
    return Class<windows::IAPStroberView>("Windows.IAPStroberView");
}
