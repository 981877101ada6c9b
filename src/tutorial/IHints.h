#pragma once

#include "engine/core/Promise.h"

namespace tutorial {

// A preference: the player has looked at his rank in an event. Until then a hint points at it.
constexpr std::string_view rankFound = "TutorArrowOnRankShown";

// What helps a player who seems to be at a loss.
class IHints {
public:
    virtual Promise<bool> ShowGameHint() = 0;  // done when it is over; false when there was nothing to show
    virtual void ShowQuestHint() = 0;

protected:
    ~IHints() = default;
};

}  // namespace tutorial
