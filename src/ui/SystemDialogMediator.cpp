#include "ui/SystemDialogMediator.h"

#include "engine/stage/Button.h"
#include "shell/CloseableView.h"
#include "ui/SystemDialogView.h"
#include "ui/UIViewFactory.h"

#include <stdexcept>

namespace ui {

Promise<SystemDialogResult> SystemDialogMediator::ShowModalDialog(std::string title, std::string text,
                                                                  std::string buttonText, bool enableClose) {
    if (_pending) {
        throw std::runtime_error("Another dialog already shown!");
    }
    const Promise<SystemDialogResult> answer = _pending.emplace().Get();
    co_await Open(std::move(title), std::move(text), std::move(buttonText), enableClose);
    co_return co_await answer;
}

Promise<> SystemDialogMediator::Open(std::string title, std::string text, std::string buttonText,
                                     bool enableClose) {
    try {
        if (!_view) {
            co_await MakeView();
        }
        _view->SetData(title, text, buttonText, enableClose);
        _view->Show();
    } catch (...) {
        _pending.reset();  // so that another dialog can open
        throw;
    }
}

Promise<> SystemDialogMediator::MakeView() {
    _view =
        co_await _views.CreateView<SystemDialogView>("SystemDialog", UIViewFactory::ViewRoot::SystemOverlay);
    _view->confirmButton->clicked.Subscribe(_view->life, [this] { End(SystemDialogResult::Confirm); });
    _view->closeable->closeClicked.Subscribe(_view->life, [this] { End(SystemDialogResult::Closed); });
}

void SystemDialogMediator::End(SystemDialogResult result) {
    if (_pending) {
        _view->Hide();
        std::exchange(_pending, std::nullopt)->Complete(result);
    }
}

}  // namespace ui

template<>
Type Describe<ui::SystemDialogMediator>() {
    return Class<ui::SystemDialogMediator>("Ui.SystemDialogMediator").Needs<Lifetime, ui::UIViewFactory>();
}
