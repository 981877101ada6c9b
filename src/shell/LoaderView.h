#pragma once

#include "shell/UIWindow.h"

#include <string_view>
#include <vector>

class Fields;
class Label;

namespace shell {

// The loading screen: a picture and a loading bar.
class LoaderView final : public UIWindow {
public:
    static constexpr float minBarClamp = .1f;  // up to here the loading bar stays empty

    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetProgressValue(float value);  // from 0 to 1; the loading bar grows smoothly and jumps back
    void SetVersion(std::string_view version);

    void SetBgVisible(bool visible);
    void SetLoaderBgImage(std::string_view name);  // an event's picture, until the loader is hidden
    void SetDefaultLoaderBgImage();

private:
    void Created() override;
    void ShowOnly(const Object& background);

    Ref<Object> _loadingFiller;
    Ref<Label> _version;
    Ref<Object> _loaderImage;  // the parent of the backgrounds
    Ref<Object> _defaultLoader;
    std::vector<Ref<Object>> _eventLoaderBackgrounds;
};

}  // namespace shell
