#pragma once

#include <string>

struct Duration;
class Localisation;

// Durations and countdowns as players read them: "1d 3h" and "5m 20s" while they pass, "1:01:01" on a clock,
// "2 hours" in a sentence, and "8h" or "30 min" where they stand alone.
namespace foundation {

// The time left on a timer. Unless it may be short, the smaller unit is shown even when it is 0: "1h 0m".
std::string ToLocalizedFormattedString(Duration duration, const Localisation& texts, bool canBeShort = true);
std::string ToFormattedString(Duration duration, const Localisation& texts);

// A second counts until it is over, so that no countdown says 0 while the player still has to wait. The
// greatest number there is means forever: "∞".
std::string SecondsToLocalizedTime(double seconds, const Localisation& texts);
std::string SecondsToTime(double seconds, const Localisation& texts);

// Whole hours, else whole minutes, else seconds.
std::string SecondsToWords(double seconds, const Localisation& texts);

// A duration that isn't whole hours or minutes reads like a countdown.
std::string SecondsToLabel(double seconds, const Localisation& texts);
std::string HoursToLabel(double hours, const Localisation& texts);

std::string SecondsToHours(double seconds);  // 01:30

}  // namespace foundation
