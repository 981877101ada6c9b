#pragma once

#include "engine/core/Promise.h"
#include "services/QuestionView.h"

class Views;

namespace shell {
class LoaderCanvas;
class UIWindowContainer;
}  // namespace shell

namespace services {

// Asks as the device itself does: over everything, whatever the game does behind it.
class SystemQuestions {
public:
    SystemQuestions(Lifetime& scopeLife, const shell::LoaderCanvas& canvas, shell::UIWindowContainer& windows,
                    Views& views)
        : life(scopeLife), _canvas(canvas), _windows(windows), _views(views) {}

    // The view must have a QuestionView. Done when the player has answered.
    Promise<bool> Ask(std::string view, QuestionTexts texts);

    Lifetime& life;

private:
    const shell::LoaderCanvas& _canvas;
    shell::UIWindowContainer& _windows;
    Views& _views;
};

}  // namespace services
