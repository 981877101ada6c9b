#include "account/ReconnectView.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/stage/Views.h"
#include "persistence/IReconnectWindow.h"
#include "shell/LoaderCanvas.h"
#include "shell/UIWindowContainer.h"

namespace account {

// The window that says that the connection to the game server is lost: one for the whole run, on the canvas
// that lies over every scene.
class ReconnectScreen final : public persistence::IReconnectWindow {
public:
    ReconnectScreen(Lifetime& scopeLife, const shell::LoaderCanvas& canvas, Views& views,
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

}  // namespace account

template<>
Type Describe<account::ReconnectScreen>() {
    return Class<account::ReconnectScreen>("Account.ReconnectScreen")
        .Is<persistence::IReconnectWindow>()
        .Needs<Lifetime, shell::LoaderCanvas, Views, shell::UIWindowContainer, Clock>();
}
