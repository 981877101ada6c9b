#pragma once

#include "engine/core/DateTime.h"

namespace foundation {

// When reminders leave players in peace. Both functions take the player's local time.

bool IsNight(DateTime local);            // from 23:00 to 7:59
DateTime ToMorningTime(DateTime local);  // nine o'clock; from ten o'clock on, that of the next day

}  // namespace foundation
