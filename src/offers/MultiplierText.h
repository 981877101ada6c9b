#pragma once

#include "engine/motion/Animator.h"
#include "engine/stage/ViewFiller.h"

namespace offers {

// One step of the income boost, which opens after a certain number of videos.
class MultiplierText final : public Component {
public:
    void Visit(Fields& f);

    // `count` is the number of videos watched. If it has just reached this step, `moves` shows it opening.
    void SetAdCount(int count, bool moves);

private:
    Ref<Object> _glowFx;
    OptionalRef<Object> _closedView;
    Ref<Object> _activeView;
    Ref<Animator> _animator;
    int _adCount = 0;
};

}  // namespace offers
