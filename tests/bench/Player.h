#pragma once

// Plays the game in its window, as on a machine without a graphics card, and prints what that costs beside
// the targets. In a hurry it measures too briefly to be believed.
void MeasurePlayer(bool hurry);
