#pragma once

// How a movement spends its time: begins softly (In), ends softly (Out), swings back before or after (Back).
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InBack,
    OutBack,
    InOutBack,
};

// From 0 to 1; some overshoot on the way.
float Eased(Ease ease, float part);
