#include "shell/LoaderView.h"

#include "engine/core/Log.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "shell/FillProgress.h"

#include <algorithm>

namespace shell {

void LoaderView::Visit(Fields& f) {
    f("loadingFiller", _loadingFiller)("version", _version)("loaderImage", _loaderImage);
    f("defaultLoader", _defaultLoader)("eventLoaderBackgrounds", _eventLoaderBackgrounds);
}

void LoaderView::Created() {
    _loadingFiller->place.part.x = 0;
    _version->SetText("");
    hidden.Subscribe(life, [this] {
        if (_defaultLoader) {  // null when the loader is hidden by the end of the game
            SetDefaultLoaderBgImage();
        }
    });
}

void LoaderView::SetProgressValue(float value) {
    FillProgress(*_loadingFiller, value > minBarClamp ? value : 0);
}

void LoaderView::SetVersion(std::string_view version) { _version->SetText(version); }

void LoaderView::SetBgVisible(bool visible) { _loaderImage->SetActive(visible); }

void LoaderView::SetLoaderBgImage(std::string_view name) {
    const auto found = std::find_if(_eventLoaderBackgrounds.begin(), _eventLoaderBackgrounds.end(),
                                    [name](const Ref<Object>& one) { return one && one->name == name; });
    if (found == _eventLoaderBackgrounds.end()) {
        LogError("Loader background image '" + std::string(name) +
                 "' not found. Please add background image in LoaderView._eventLoaderBackgrounds field.");
    } else {
        ShowOnly(**found);
    }
}

void LoaderView::SetDefaultLoaderBgImage() { ShowOnly(*_defaultLoader); }

void LoaderView::ShowOnly(const Object& background) {
    for (const std::unique_ptr<Object>& one : _loaderImage->Children()) {
        one->SetActive(one.get() == &background);
    }
}

}  // namespace shell

template<>
Type Describe<shell::LoaderView>() {
    return Class<shell::LoaderView>("Shell.LoaderView");
}
