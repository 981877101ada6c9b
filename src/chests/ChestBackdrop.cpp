#include "chests/ChestBackdrop.h"

#include "chests/ChestView.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/stage/Loop.h"
#include "engine/stage/RtManager.h"
#include "engine/stage/WindowView.h"

#include <algorithm>

namespace chests {

namespace {

constexpr double windowsGo = .2;  // seconds until windows are out of the picture

}  // namespace

ChestBackdrop::~ChestBackdrop() {
    _loop.cameras.world.on = true;
    Free();
}

Promise<> ChestBackdrop::Prepare(Lifetime&) {
    if (!_picture.empty() || !FollowsWindow()) {
        co_await _clock.Game(windowsGo);
        if (_picture.empty()) {
            _screenshots.MakeScreenShot(_picture);
        }
    }
    _view->SetBgImage(_picture);
}

// Whether another window is still visible: the farm then stays dark, so no picture of it can be taken.
bool ChestBackdrop::FollowsWindow() const {
    return std::ranges::any_of(_view->Owner().Parent()->Children(), [](const auto& one) {
        const WindowView* window = one->template Find<WindowView>();
        return window && window->modal && window->GetState() != WindowView::State::NotVisible;
    });
}

void ChestBackdrop::CoverFarm() { _loop.cameras.world.on = _picture.empty(); }

void ChestBackdrop::ShowFarm() {
    _loop.cameras.world.on = true;
    _view->SetBgImage("");
}

void ChestBackdrop::Free() { _screenshots.FreeRt(_picture); }

}  // namespace chests

template<>
Type Describe<chests::ChestBackdrop>() {
    return Class<chests::ChestBackdrop>("Chests.ChestBackdrop")
        .Needs<Lifetime, shell::ViewContainer<chests::ChestView>, Loop, RtManager, Clock>();
}
