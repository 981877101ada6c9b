#pragma once

#include "engine/core/EnumName.h"

namespace definitions {

// For statistics: whether something happened in a town that exists for a limited time.
enum class EventPlacementType { Main, LimitedTimeEvent };
constexpr EnumName placementTypeNames[] = {{"Main", 0}, {"LTE", 1}};
constexpr std::span<const EnumName> NamesOf(EventPlacementType) { return placementTypeNames; }

}  // namespace definitions
