#include "shell/LoaderCanvas.h"

#include "engine/stage/ViewFiller.h"
#include "engine/stage/Views.h"
#include "shell/UIWindowContainer.h"

namespace shell {

namespace {

void Stretch(float& lower, float& upper, float& size) {
    constexpr float middle = .5f;
    if (lower != middle && upper != middle) {
        lower = 0;
        upper = 1;
        size = 0;
    }
}

}  // namespace

void LoaderCanvas::Visit(Fields& f) { f("dynamicRoot", _dynamicRoot); }

void LoaderCanvas::RegisterUi(UIWindowContainer& windows) const {
    for (UIWindow* window : Owner().FindAllInChildren<UIWindow>(Object::Inactive::Include)) {
        windows.RegisterWindow(*window);
    }
}

Object& LoaderCanvas::CreateChildView(std::string_view view, Views& views, UIWindowContainer& windows) const {
    Object& child = views.Instantiate(view, *_dynamicRoot);
    Place& place = child.place;
    Stretch(place.lower.x, place.upper.x, place.size.x);
    Stretch(place.lower.y, place.upper.y, place.size.y);
    windows.RegisterWindow(child.Require<UIWindow>());
    return child;
}

}  // namespace shell

template<>
Type Describe<shell::LoaderCanvas>() {
    return Class<shell::LoaderCanvas>("Shell.LoaderCanvas");
}
