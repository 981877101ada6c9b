#pragma once

#include "engine/core/Geometry.h"
#include "engine/stage/Ref.h"

#include <optional>
#include <vector>

class Sight;
class WindowView;

// What has just disappeared still gets the taps that were meant for it. If it went by itself, these are all
// of the next half second where it lay. After a tap that closed it, only quick ones that go on there, for a
// good second at most, and none that another window behind it can use.
class GoneWindows {
public:
    // `sight` still shows it; `tap` is where a finger has just closed it, if one has.
    void Add(const WindowView& window, const Sight& sight, std::optional<Vec2> tap);
    bool Keep(Vec2 tap, bool isInWindow);
    void Pass(float seconds);

private:
    struct Piece {
        Matrix fromScreen;
        Rect bounds;
        Rect clip;
        bool isGone;
    };
    struct Gone {
        bool LayAt(Vec2 place) const;
        bool HasReturned() const;

        Ref<const WindowView> window;
        std::vector<Piece> pieces;  // of all that stopped fingers then, the front-most first
        std::optional<Vec2> tap;
        float secondsLeft;
        float mostLeft;  // however many taps follow each other
    };

    std::vector<Gone> _gone;
};
