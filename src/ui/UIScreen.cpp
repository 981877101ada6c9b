#include "ui/UIScreen.h"

#include "engine/core/Log.h"
#include "engine/core/Type.h"

namespace ui {

namespace {

void Log(const UIScreen& screen, std::string_view what) {
    LogInfo("[Screen][" + ShortNameOf(typeid(screen)) + "] " + std::string(what));
}

}  // namespace

Promise<> UIScreen::Show() {
    Log(*this, "Show");
    if (!std::exchange(_isVisible, true)) {
        _hidden = Deferred<>();
    }
    return DoShow(_visit.Begin(life));
}

Promise<> UIScreen::Hide() {
    Log(*this, "Hide");
    _visit.End();
    co_await DoHide();
    _isVisible = false;
    _hidden.Complete();
}

Promise<> UIScreen::ShowAndWait() {
    co_await Show();
    if (_isVisible) {
        co_await _hidden.Get();
    }
}

}  // namespace ui
