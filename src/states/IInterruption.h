#pragma once

namespace states {

// Something that comes to the player by itself, such as a window that he hasn't opened. Whoever says
// `Is<IInterruption>` in its description is asked when it is time for the next one.
class IInterruption {
public:
    // The first comes first when several wait.
    enum class Turn {
        // These belong to what has just happened. They don't wait until a pause is over.
        DailyBonus,    // to the welcome
        EventOver,     // to the town that the player is in: he can win nothing more there
        EventButton,   // to the arrival: it is pointed at once
        MissingGoods,  // to a payment that failed: a pack that has them

        EventRank,
        EventNews,
        Pack,
        Rating,
        Boost,

        None,  // there is no reason to come
    };
    virtual ~IInterruption() = default;

    virtual Turn Waits() = 0;  // asked in each frame in which somebody could come
    virtual void Come() = 0;   // now
};

}  // namespace states
