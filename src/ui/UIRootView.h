#pragma once

#include "engine/core/Geometry.h"
#include "engine/stage/Component.h"

class Fields;

namespace ui {

// The canvas of a level: its main screen, and the places where views are made while it runs.
class UIRootView final : public Component {
public:
    void Visit(Fields& f);

    Object& MainScreen() const { return *_mainScreen; }
    Object& WindowsRoot() const { return *_windowsRoot; }
    Object& OverlayRoot() const { return *_overlayRoot; }    // over all windows
    Object& TutorialRoot() const { return *_tutorialRoot; }  // over that
    Rect SafeAreaRect() const;                               // of the screen, in its logical units

private:
    Ref<Object> _mainScreen;
    Ref<Object> _windowsRoot;
    Ref<Object> _overlayRoot;
    Ref<Object> _tutorialRoot;
    Ref<Object> _windowsSafeArea;
};

}  // namespace ui
