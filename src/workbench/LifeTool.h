#pragma once

#include "workbench/Life.h"

#include <optional>
#include <string_view>

namespace workbench {

// Simulates players with different habits who play the whole game side by side, and prints what each of them
// experienced. Returns the program's exit code.
int PlayLives(const LifePlan& plan, std::uint64_t seed);

// "8:10,20:15.5": at 8 for 10 minutes, at 20 for 15.5. Nothing if the text can't be read.
std::optional<std::vector<VisitTime>> ReadVisits(std::string_view text);

}  // namespace workbench
