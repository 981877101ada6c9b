#include "outside/TestVideo.h"

#include "engine/motion/Figure.h"
#include "engine/stage/Button.h"
#include "engine/stage/Object.h"
#include "engine/stage/ViewFiller.h"

#include <algorithm>

namespace outside {

void TestVideo::Visit(Fields& f) { f("moves", _moves)("ring", _ring)("close", _close); }

void TestVideo::Created() {
    _close->clicked.Subscribe(life, [this] { closed.Raise(_isWatched); });
    _moves->event.Subscribe(life, [this](const std::string& moment) {
        if (moment == "watched") {
            _isWatched = true;
        } else if (moment == "over") {
            closed.Raise(_isWatched);
        }
    });
}

void TestVideo::Start() { _moves->Play("ride", false, 0); }

void TestVideo::Update(float deltaTime) {
    constexpr float untilWatched = 5;  // seconds until the stand-in for a video counts as watched
    _seconds += deltaTime;
    _ring->place.part.x = std::max(1 - _seconds / untilWatched, 0.f);
}

}  // namespace outside

template<>
Type Describe<outside::TestVideo>() {
    return Class<outside::TestVideo>("Outside.TestVideo");
}
