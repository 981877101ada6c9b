#pragma once

#include "engine/core/Phase.h"
#include "engine/core/Promise.h"

namespace ui {

// A screen that is shown, used, and then hidden by its own buttons. Subclasses show and hide its views.
class UIScreen {
public:
    explicit UIScreen(Lifetime& scopeLife) : life(scopeLife) {}
    virtual ~UIScreen() = default;

    Promise<> Show();
    Promise<> Hide();         // it stays visible if that fails
    Promise<> ShowAndWait();  // until it has been hidden

    bool IsVisible() const { return _isVisible; }

    Lifetime& life;

protected:
    virtual Promise<> DoShow(Lifetime& visit) = 0;  // `visit` ends before it hides: only the first tap counts
    virtual Promise<> DoHide() = 0;

private:
    Phase _visit;
    bool _isVisible = false;
    Deferred<> _hidden;
};

}  // namespace ui
