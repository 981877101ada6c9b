#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/stage/Object.h"

#include <string>

class Clock;
class Kit;
class Views;

namespace ui {

class UIRootView;

// Makes the few windows that are not in a level from its start. It only works in a level.
class UIViewFactory {
public:
    enum class ViewRoot { SystemOverlay, Tutorial };

    UIViewFactory(Lifetime& scopeLife, Holder<UIRootView> root, Views& views, Kit& kit, Clock& clock)
        : life(scopeLife), _root(root), _views(views), _kit(kit), _clock(clock) {}

    // The view fills its root. Done when it has been laid out; fails when there is no such view or when it
    // lacks the component.
    template<class T>
    Promise<Ref<T>> CreateView(std::string name, ViewRoot root) {
        return CreateView<T>(std::move(name), Root(root));
    }
    template<class T>
    Promise<Ref<T>> CreateView(std::string name, Object& root) {
        const Ref<Object> view = Create(name, root);
        T* component = view->Find<T>();
        if (!component) {
            FailMissing(*view, CompilerName<T>());
        }
        const Ref<T> made = component;
        co_await LaidOut();
        co_return made;
    }

    // Also removes the art that nothing else on the stage shows: for views that players see once in a long
    // while. Other views are destroyed like any object.
    void DestroyAndUnloadView(Object& view);

    Lifetime& life;

private:
    Object& Root(ViewRoot root) const;
    Object& Create(std::string_view name, Object& root) const;
    Promise<> LaidOut() const;
    [[noreturn]] static void FailMissing(Object& view, std::string_view component);

    Holder<UIRootView> _root;
    Views& _views;
    Kit& _kit;
    Clock& _clock;
};

}  // namespace ui
