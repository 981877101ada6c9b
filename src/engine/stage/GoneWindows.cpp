#include "engine/stage/GoneWindows.h"

#include "engine/stage/Graphic.h"
#include "engine/stage/ModalShade.h"
#include "engine/stage/Object.h"
#include "engine/stage/Sight.h"
#include "engine/stage/WindowView.h"

#include <algorithm>

namespace {

constexpr float keepsFor = .5f;     // seconds
constexpr float quickWithin = .6f;  // from tap to tap
constexpr float seesAfter = 1.25f;  // that it has gone; who still taps then means what lies there now
constexpr float nearTap = 40;       // from the tap before

bool Belongs(const Object* part, const WindowView& window) {
    if (window.modal && part->Find<ModalShade>()) {
        return true;
    }
    while (part && part != &window.Owner()) {
        part = part->Parent();
    }
    return part;
}

}  // namespace

void GoneWindows::Add(const WindowView& window, const Sight& sight, std::optional<Vec2> tap) {
    Gone gone{window, {}, tap, tap ? quickWithin : keepsFor, seesAfter};
    const std::vector<Seen>& all = sight.All();
    for (std::size_t i = all.size(); i-- > 0;) {
        const Seen& seen = all[i];
        if (seen.object->GetGraphic()->Solid()) {
            gone.pieces.push_back(
                {seen.toScreen.Inverse(), seen.object->Bounds(), seen.clip, Belongs(seen.object, window)});
        }
    }
    _gone.push_back(std::move(gone));
}

bool GoneWindows::Gone::LayAt(Vec2 place) const {
    const auto front = std::ranges::find_if(pieces, [place](const Piece& piece) {
        return piece.clip.Contains(place) && piece.bounds.Contains(piece.fromScreen * place);
    });
    return front != pieces.end() && front->isGone;
}

bool GoneWindows::Gone::HasReturned() const {
    using enum WindowView::State;
    return window && (window->GetState() == Showing || window->GetState() == Visible);
}

bool GoneWindows::Keep(Vec2 tap, bool isInWindow) {
    for (Gone& gone : _gone) {
        if (gone.HasReturned() || !gone.LayAt(tap)) {
            continue;
        }
        if (!gone.tap) {
            return true;
        }
        if (!isInWindow && (tap - *gone.tap).Length() < nearTap) {
            gone.tap = tap;
            gone.secondsLeft = std::min(quickWithin, gone.mostLeft);
            return true;
        }
    }
    return false;
}

void GoneWindows::Pass(float seconds) {
    for (Gone& gone : _gone) {
        gone.secondsLeft -= seconds;
        gone.mostLeft -= seconds;
    }
    std::erase_if(_gone, [](const Gone& gone) { return gone.secondsLeft <= 0; });
}
