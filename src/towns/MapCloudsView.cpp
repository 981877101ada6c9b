#include "towns/MapCloudsView.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"

#include <algorithm>
#include <cmath>

namespace towns {

void MapCloudsView::Visit(Fields& f) {
    f("bg", _bg)("clouds", _clouds)("hideAnimationTime", _hideAnimationTime);
    f("refCompleteMarker", _refCompleteMarker)("movement", _movement);
}

Promise<> MapCloudsView::PlayHideAnimation() {
    constexpr float afterLast = .1f;
    _movement->PlayClip("leave");
    if (_bg) {
        Tween(FadeTo(*_bg, 0, _hideAnimationTime / 2, Ease::Linear));
    }
    std::vector<Ref<Object>> lowestFirst = _clouds;
    std::ranges::stable_sort(lowestFirst, {}, [](const Ref<Object>& one) { return one->place.position.y; });
    const float step = _hideAnimationTime / 2 / static_cast<float>(std::max<std::size_t>(_clouds.size(), 1));
    for (std::size_t i = 0; i < lowestFirst.size(); ++i) {
        Hide(*lowestFirst[i], step * static_cast<float>(i));
    }
    co_await Tween::Sequence(Owner()).Wait(_hideAnimationTime + afterLast).Finished();
    Owner().SetActive(false);
}

void MapCloudsView::Hide(Object& cloud, float delay) const {
    const float width = Owner().Bounds().width;
    const Vec2 place = cloud.place.position;
    const float seconds = _hideAnimationTime / 2;
    const Vec2 outside{std::copysign(width, place.x), place.y};
    Tween::Sequence(cloud).Wait(delay).Then(std::abs(place.x) <= width / 4
                                                ? FadeTo(cloud, 0, seconds, Ease::InCubic)
                                                : MoveTo(cloud, outside, seconds, Ease::InCubic));
}

}  // namespace towns

template<>
Type Describe<towns::MapCloudsView>() {
    return Class<towns::MapCloudsView>("Towns.MapCloudsView");
}
