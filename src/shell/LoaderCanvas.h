#pragma once

#include "engine/stage/Component.h"

#include <string_view>

class Fields;
class Views;

namespace shell {

class UIWindowContainer;

// Holds the windows that exist before the game does. app/Game keeps it across scenes.
class LoaderCanvas final : public Component {
public:
    void Visit(Fields& f);

    void RegisterUi(UIWindowContainer& windows) const;

    // Adds a window over the loading screen, registered like the others. It fills the canvas in each
    // direction in which its view doesn't centre it.
    Object& CreateChildView(std::string_view view, Views& views, UIWindowContainer& windows) const;

    Object& Root() const { return *_dynamicRoot; }  // the parent of such windows

private:
    Ref<Object> _dynamicRoot;
};

}  // namespace shell
