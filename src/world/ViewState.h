#pragma once

#include "engine/core/Geometry.h"

// What the player may see, the settings, and where the player taps.
namespace world {

// The parts of the main screen, which the tutorial shows one by one.
struct AvailableOffers {};
struct BottomAvailableShow {};
struct QuestAvailableShow {};
struct SettingsAvailableShow {};
struct ManagerOnBuildingAvailableShow {};
struct BottomX2AnimationAvailableShow {};
struct NewAnimalAnimationAvailableShow {};
struct NewAnimalSkinAnimationAvailableShow {};
struct IncreaseFarmMultiplierAnimationAvailableShow {};

struct SoundEnabled {};
struct MusicEnabled {};
struct SettingsChanged {};                // the initial values were set
struct AutoChangedNewAnimalAnimation {};  // was once switched off automatically

struct DailyBonusUnlocked {};
struct QuestUnlocked {};
struct TutorialPassed {};

struct EditorTouch {
    Vec2 value;
};
struct TapOnGame {
    Vec2 value;
};
struct TapOnHelicopter {};

}  // namespace world
