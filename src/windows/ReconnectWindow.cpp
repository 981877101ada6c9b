#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/stage/Views.h"
#include "persistence/IReconnectWindow.h"
#include "shell/LoaderCanvas.h"
#include "shell/UIWindowContainer.h"
#include "windows/ReconnectView.h"

namespace windows {

// Shows the one window for the whole run, on the canvas that lies over every scene.
class ReconnectWindow final : public persistence::IReconnectWindow {
public:
    ReconnectWindow(Lifetime& scopeLife, const shell::LoaderCanvas& canvas, Views& views,
                    shell::UIWindowContainer& windows, Clock& clock)
        : life(scopeLife), _canvas(canvas), _views(views), _windows(windows), _clock(clock) {}

    Promise<> WaitForPlayer(double leastSeconds) override {
        if (!_view) {
            _view = _canvas.CreateChildView("Reconnect", _views, _windows).Find<ReconnectView>();
        }
        co_await _view->Show();
        co_await _clock.Game(leastSeconds);
        while (_view && _view->IsVisible()) {
            co_await _clock.Frames(1);
        }
    }

    Lifetime& life;

private:
    const shell::LoaderCanvas& _canvas;
    Views& _views;
    shell::UIWindowContainer& _windows;
    Clock& _clock;
    Ref<ReconnectView> _view;
};

}  // namespace windows

template<>
Type Describe<windows::ReconnectWindow>() {
    return Class<windows::ReconnectWindow>("Windows.ReconnectWindow")
        .Is<persistence::IReconnectWindow>()
        .Needs<Lifetime, shell::LoaderCanvas, Views, shell::UIWindowContainer, Clock>();
}
