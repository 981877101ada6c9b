#pragma once

#include "engine/core/Promise.h"

namespace tutorial {

// A preference: the player has looked at his rank in an event. Until then a hint points at it.
constexpr std::string_view rankFound = "TutorArrowOnRankShown";

// What helps a player who seems to be at a loss.
class IHints {
public:
    // Done when it is over; false when there was nothing to show. Who moves the view away from what the
    // player looks at has to be sure that he is at a loss.
    virtual Promise<bool> ShowGameHint(bool mayMoveView) = 0;
    virtual void ShowQuestHint() = 0;

protected:
    ~IHints() = default;
};

}  // namespace tutorial
