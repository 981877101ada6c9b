#pragma once

// Plays the game in its window as somebody would who has no graphics card, and prints what that costs beside
// what it may cost. In a hurry it measures too briefly to be believed.
void MeasurePlayer(bool hurry);
