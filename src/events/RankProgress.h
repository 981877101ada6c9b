#pragma once

#include "engine/stage/ViewFiller.h"

class Label;

namespace events {

// The bar beside the groups of players, with the player's own place on it.
class RankProgress final : public Component {
public:
    void Visit(Fields& f);

    void SetRankPercent(float percent);
    void SetFillPosition(float part);  // of all groups, from below
    void SetBarFillActive(bool isActive);

private:
    Ref<Object> _barFill;
    Ref<Label> _percent;
};

}  // namespace events
