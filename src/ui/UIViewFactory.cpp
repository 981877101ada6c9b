#include "ui/UIViewFactory.h"

#include "engine/core/Clock.h"
#include "engine/core/Expect.h"
#include "engine/core/Text.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "ui/UIRootView.h"

#include <stdexcept>

namespace ui {

Object& UIViewFactory::Root(ViewRoot root) const {
    Expect(bool(_root), "Views are made while a level is loaded.");
    return root == ViewRoot::SystemOverlay ? _root->OverlayRoot() : _root->TutorialRoot();
}

Object& UIViewFactory::Create(std::string_view name, Object& root) const {
    if (!_views.Find(name)) {
        throw std::runtime_error(Fill("There is no view {0}", {name}));
    }
    Object& view = _views.Instantiate(name, root);
    view.SetActive(true);
    return view;
}

Promise<> UIViewFactory::LaidOut() const { return _clock.Frames(1); }

void UIViewFactory::FailMissing(Object& view, std::string_view component) {
    const std::string path = view.Path();
    Destroy(view);
    throw std::runtime_error(Fill("{0}: required component not found: {1}", {path, component}));
}

}  // namespace ui

template<>
Type Describe<ui::UIViewFactory>() {
    return Class<ui::UIViewFactory>("Ui.UIViewFactory")
        .Needs<Lifetime, Holder<ui::UIRootView>, Views, Clock>();
}
