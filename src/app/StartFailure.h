#pragma once

#include "shell/StartSteps.h"

class Localisation;
class Views;

namespace shell {
class LoaderCanvas;
class LoaderController;
class UIWindowContainer;
}  // namespace shell

namespace app {

// Begins the run anew: everything but the engine is made again, and nothing is saved.
class IRestart {
public:
    virtual ~IRestart() = default;
    virtual void Restart() = 0;
};

// The error message when a start fails: tells the player that the game can't go on, instead of loading for
// ever.
class StartFailure final : public shell::IStartFailure {
public:
    StartFailure(const shell::LoaderCanvas& canvas, shell::LoaderController& loader,
                 shell::UIWindowContainer& windows, Views& views, const Localisation& texts,
                 IRestart& restart)
        : _canvas(canvas),
          _loader(loader),
          _windows(windows),
          _views(views),
          _texts(texts),
          _restart(restart) {}

    void StartFailed(std::string_view step, std::exception_ptr error) override;

private:
    const shell::LoaderCanvas& _canvas;
    shell::LoaderController& _loader;
    shell::UIWindowContainer& _windows;
    Views& _views;
    const Localisation& _texts;
    IRestart& _restart;
};

}  // namespace app
