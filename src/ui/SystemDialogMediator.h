#pragma once

#include "engine/core/Promise.h"
#include "engine/stage/Ref.h"

#include <optional>
#include <string>

namespace ui {

class SystemDialogView;
class UIViewFactory;

enum class SystemDialogResult { Confirm, Closed };

// Asks the player one thing at a time. The texts are already translated.
class SystemDialogMediator {
public:
    SystemDialogMediator(Lifetime& scopeLife, UIViewFactory& views) : life(scopeLife), _views(views) {}

    // Fails while another dialog is open.
    Promise<SystemDialogResult> ShowModalDialog(std::string title, std::string text, std::string buttonText,
                                                bool enableClose);

    Lifetime& life;

private:
    Promise<> Open(std::string title, std::string text, std::string buttonText, bool enableClose);
    Promise<> MakeView();
    void End(SystemDialogResult result);

    UIViewFactory& _views;
    Ref<SystemDialogView> _view;  // made for the first dialog of a level
    std::optional<Deferred<SystemDialogResult>> _pending;
};

}  // namespace ui
