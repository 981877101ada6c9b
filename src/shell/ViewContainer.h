#pragma once

#include "engine/core/Expect.h"
#include "engine/core/Needs.h"
#include "shell/UIWindowContainer.h"

namespace shell {

// Finds a window each time it is needed: windows come and go with their scene, so a reference to one can't be
// kept. Constructors take one of these:
//
//     SettingsState(ViewContainer<SettingsView> settings);    // .Needs<ViewContainer<SettingsView>>()
//     void OnShowWindow(bool isGoingBack) override { _settings->Show(isGoingBack); }
template<class T>
class ViewContainer {
public:
    explicit ViewContainer(const UIWindowContainer& windows) : _windows(&windows) {}

    // Null, and logged, when there is none.
    T* Get() const { return GetByName(""); }
    T* GetByName(std::string_view key) const { return _windows->GetWindow<T>(key); }

    T* operator->() const { return &**this; }
    T& operator*() const {
        T* const window = Get();
        Expect(window, "This window is in no scene: those of a town are listed in app/LevelWindows.cpp.");
        return *window;
    }

private:
    const UIWindowContainer* _windows;
};

}  // namespace shell

template<class T>
struct Argument<shell::ViewContainer<T>> {
    static shell::ViewContainer<T> Take(Scope& scope) {
        return shell::ViewContainer<T>(Argument<shell::UIWindowContainer>::Take(scope));
    }
    static Need Described() { return Argument<shell::UIWindowContainer>::Described(); }
};
