#pragma once

#include "workbench/Visitor.h"

#include <cstdint>
#include <vector>

namespace workbench {

struct VisitTime {
    int hour;        // of the day
    double minutes;  // that the player stays
};

// When simulated players play. All keep the same hours, every day.
struct LifePlan {
    int days = 30;
    VisitTime first{9, 60};  // the player tries the game; habits begin the next day
    // The sessions of a day: when a simulated player comes, and how long they stay.
    std::vector<VisitTime> visits{{8, 10}, {13, 10}, {20, 20}};
};

struct Visit {
    int day;  // the first is 1
    VisitTime time;
    VisitNotes notes;
};

// Simulates a player's life with the game. Between two visits it is closed, and time passes. Each visit is
// reported when it is over.
void Live(const Habit& habit, const LifePlan& plan, std::uint64_t seed, Callback<void(const Visit&)> tell);

}  // namespace workbench
