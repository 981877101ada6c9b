#pragma once

#include "engine/core/DateTime.h"

namespace foundation {

// When reminders leave the player in peace. Both take the time that his own clock shows.

bool IsNight(DateTime local);            // from 23:00 to 7:59
DateTime ToMorningTime(DateTime local);  // nine o'clock, of the next day from ten o'clock on

}  // namespace foundation
