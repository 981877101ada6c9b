#pragma once

#include "engine/core/Promise.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

class Animator;

namespace towns {

// A bank of clouds over cities that the player can't reach yet.
class MapCloudsView final : public Component {
public:
    void Visit(Fields& f);

    // Clouds in the middle dissolve, others drift out to their side, the lowest first. Then the view is off.
    Promise<> PlayHideAnimation();

    const Object& RefCompleteMarker() const { return *_refCompleteMarker; }  // the marker's height

private:
    void Hide(Object& cloud, float delay) const;

    OptionalRef<Object> _bg;
    std::vector<Ref<Object>> _clouds;
    float _hideAnimationTime = .5f;  // see `MapClouds.view`
    Ref<Object> _refCompleteMarker;
    Ref<Animator> _movement;
};

}  // namespace towns
