#include "shelter/ShelterView.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/stage/Button.h"
#include "shelter/CounterViews.h"
#include "shelter/ExitMiniGameWindow.h"
#include "shelter/OfflineIncomePopup.h"
#include "shelter/UnitUiView.h"
#include "shelter/WaveViews.h"

namespace shelter {

void UnitAnimationPair::Visit(Fields& f) {
    f("id", id)("target", target)("place", place)("muzzle", muzzle)("sound", sound);
    f("shot", shot)("flight", flight)("turns", turns)("reaction", reaction);
}

void ShelterWorldView::Visit(Fields& f) {
    f("units", units)("groups", groups)("things", things)("shots", shots)("house", house)("bush", bush);
}

void ShelterView::Visit(Fields& f) {
    f("world", world)("economy", economy)("damage", damage)("waves", waves)("hitPoints", hitPoints);
    f("waveLabel", waveLabel)("buyMode", buyMode)("units", units);
    f("callExitMiniGameWindowButton", callExitMiniGameWindowButton);
    f("activeOffer", activeOffer)("offer", offer)("coins", coins)("windows", windows);
    f("offlineIncome", offlineIncome)("exitWindow", exitWindow)("presentation", presentation);
}

}  // namespace shelter

template<>
Type Describe<shelter::ShelterWorldView>() {
    return Class<shelter::ShelterWorldView>("Shelter.ShelterWorldView");
}
template<>
Type Describe<shelter::ShelterView>() {
    return Class<shelter::ShelterView>("Shelter.ShelterView");
}
