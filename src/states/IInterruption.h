#pragma once

namespace states {

// Something that comes to the player by itself, such as a window that they haven't opened. Every class that
// says `Is<IInterruption>` in its description is asked when it is time for the next one.
class IInterruption {
public:
    // When several wait, they come in this order.
    enum class Turn {
        // These belong to what has just happened. They don't wait for the pause between two.
        DailyBonus,    // to the welcome
        EventOver,     // to the town that the player is in: there is nothing more to win there
        EventButton,   // to the arrival: the hand points at it right away
        MissingGoods,  // to a payment that failed: a pack with what was missing

        EventRank,
        EventNews,
        Pack,
        Rating,
        Boost,

        None,  // there is no reason to come
    };
    virtual ~IInterruption() = default;

    virtual Turn Waits() = 0;  // asked in each frame in which one could come
    virtual void Come() = 0;   // now
};

}  // namespace states
