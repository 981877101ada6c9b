#pragma once

// How features become available to the player.
namespace world {

// Stands in for the number of a city when no city opens the feature.
constexpr int neverUnlocked = 999;

// Whether something new was announced.
enum class NotifyShowState { None = 1, Planned, Shown };

}  // namespace world
