#pragma once

#include "engine/core/Promise.h"

namespace tutorial {

// A preference: players have looked at their rank in an event. Until then a hint points at it.
constexpr std::string_view rankFound = "TutorArrowOnRankShown";

// Hints for a player who seems to be at a loss.
class IHints {
public:
    // Done when the hint is over; false when there was nothing to show. Let it move the view only if players
    // are surely at a loss: it may take them away from what they are looking at.
    virtual Promise<bool> ShowGameHint(bool mayMoveView) = 0;
    virtual void ShowQuestHint() = 0;

protected:
    ~IHints() = default;
};

}  // namespace tutorial
