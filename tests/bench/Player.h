#pragma once

// Plays the game in its window, as on a machine without a graphics card, and prints the costs next to their
// targets. In a hurry, it measures so briefly that the figures mean nothing.
void MeasurePlayer(bool hurry);
