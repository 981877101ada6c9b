#include "engine/stage/LateTaps.h"

namespace {

constexpr float heeds = .6f;         // seconds until a finger reacts to what the eye has seen
constexpr float longestRow = 1.25f;  // also seconds; a player who still taps after that means what lies there
constexpr float samePlace = 40;      // how far apart the taps of a row may be

}  // namespace

// A change in the same frame as a tap was asked for by that tap. But a tap that leads back asks for nothing
// new: an offer that appears after it comes by itself, while the closed window may take a moment to go.
void LateTaps::FrontChanges(bool isNew) {
    const bool isByTap = _sinceTap == 0;
    if (_ledBack ? !isNew && _sinceTap < heeds : isByTap) {
        _row = longestRow;
    } else {
        _all = heeds;
    }
    if (isNew && isByTap) {
        _back = heeds;
    }
}

bool LateTaps::Add(const Tap& tap) {
    if (tap.drags || _sinceTap > heeds || (tap.place - _place).Length() > samePlace) {
        _row = _back = 0;  // a new row begins
    }
    const bool isLate = tap.leadsBack ? _back > 0 : !tap.drags && (_all > 0 || _row > 0);
    _place = tap.place;
    _sinceTap = 0;
    _ledBack = tap.leadsBack && !isLate;
    if (_ledBack) {
        _all = 0;  // the player has seen what came
    }
    return isLate;
}

void LateTaps::EndFrame(float seconds) {
    _sinceTap += seconds;
    _all -= seconds;
    _row -= seconds;
    _back -= seconds;
}
