#pragma once

#include "engine/core/Geometry.h"

// What the player may see, his settings, and where he taps.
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
struct SettingsChanged {};                // the first values were set
struct AutoChangedNewAnimalAnimation {};  // switched off by itself once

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
