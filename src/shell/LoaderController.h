#pragma once

#include "engine/core/Callback.h"
#include "shell/ViewContainer.h"

namespace shell {

class ForceUpdateView;
class LoaderView;

// Covers the game with the loading screen whenever the player has to wait.
class LoaderController {
public:
    LoaderController(ViewContainer<LoaderView> loader, ViewContainer<ForceUpdateView> forceUpdate);

    bool LoaderVisible() const;
    Promise<> ShowLoader();
    Promise<> Hide();

    void SetProgressValue(float value);         // how full the loading bar is, from 0 to 1
    void SetVersion(std::string_view version);  // of the game, below the bar
    void SetBgVisible(bool visible);
    void SetLoaderBgImage(std::string_view name);
    void SetDefaultLoaderBgImage();

    // The dialog stays: from then on only its button does anything.
    void ShowForceUpdateDialog(Callback<void()> update);

private:
    ViewContainer<LoaderView> _loader;
    ViewContainer<ForceUpdateView> _forceUpdate;
};

}  // namespace shell
