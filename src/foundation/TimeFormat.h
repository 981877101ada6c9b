#pragma once

#include <string>

struct Duration;
class Localisation;

// Durations as players read them: "1d 3h", "5m 20s", or as on a clock, "1:01:01".
namespace foundation {

// Unless it may be short, the smaller unit is shown also when it is 0.
std::string ToLocalizedFormattedString(Duration duration, const Localisation& texts, bool canBeShort = true);
std::string ToFormattedString(Duration duration, const Localisation& texts);

// The greatest number there is stands for ever: "∞".
std::string SecondsToLocalizedTime(double seconds, const Localisation& texts);
std::string SecondsToTime(double seconds, const Localisation& texts);

std::string SecondsToHours(double seconds);  // 01:30

std::string MinutesToLocalizedMinutes(int minutes, const Localisation& texts);
std::string SecondsToLocalizedMinutes(float seconds, const Localisation& texts);

}  // namespace foundation
