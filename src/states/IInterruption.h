#pragma once

namespace states {

// Something that comes to the player by itself, such as a window that they haven't opened. Every class that
// says `Is<IInterruption>` in its description is asked when it is time for the next one.
class IInterruption {
public:
    // When several wait, they come in this order.
    enum class Turn {
        // These follow what has just happened, without the pause between two interruptions.
        DailyBonus,    // after the welcome
        EventOver,     // in the town of an event: there is nothing more to win there
        EventButton,   // after the arrival: the hand points at it right away
        MissingGoods,  // after a payment that failed: a pack with what was missing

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
