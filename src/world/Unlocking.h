#pragma once

// How features become available to the player.
namespace world {

// In place of the number of a city, where none opens a feature.
constexpr int neverUnlocked = 999;

// Whether something new was announced.
enum class NotifyShowState { None = 1, Planned, Shown };

}  // namespace world
