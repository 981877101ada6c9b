#pragma once

#include "engine/stage/Component.h"

#include <string_view>

class Fields;
class Views;

namespace shell {

class UIWindowContainer;

// Holds the windows that are there before the game is. Whoever makes it keeps it across scenes.
class LoaderCanvas final : public Component {
public:
    void Visit(Fields& f);

    void RegisterUi(UIWindowContainer& windows) const;

    // One more window over the loading screen, registered like the others. It fills the canvas in each
    // direction in which its view doesn't hold it in the middle.
    Object& CreateChildView(std::string_view view, Views& views, UIWindowContainer& windows) const;

    Object& Root() const { return *_dynamicRoot; }  // of such windows

private:
    Ref<Object> _dynamicRoot;
};

}  // namespace shell
