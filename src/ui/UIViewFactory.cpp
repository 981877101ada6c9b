#include "ui/UIViewFactory.h"

#include "engine/core/Clock.h"
#include "engine/core/Expect.h"
#include "engine/draw/Kit.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "ui/UIRootView.h"

#include <fmt/format.h>

#include <set>
#include <stdexcept>

namespace ui {

namespace {

using PictureNames = std::set<std::string>;

PictureNames PicturesIn(const Object& object) {
    PictureNames pictures;
    for (const Graphic* graphic : object.FindAllInChildren<Graphic>(Object::Inactive::Include)) {
        pictures.emplace(graphic->Picture());
    }
    return pictures;
}

}  // namespace

Object& UIViewFactory::Root(ViewRoot root) const {
    Expect(bool(_root), "Views are made while a level is loaded.");
    return root == ViewRoot::SystemOverlay ? _root->OverlayRoot() : _root->TutorialRoot();
}

Object& UIViewFactory::Create(std::string_view name, Object& root) const {
    if (!_views.Find(name)) {
        throw std::runtime_error(fmt::format("There is no view {}", name));
    }
    Object& view = _views.Instantiate(name, root);
    view.SetActive(true);
    return view;
}

void UIViewFactory::DestroyAndUnloadView(Object& view) {
    const Stage& stage = view.OnStage();
    PictureNames unused = PicturesIn(view);
    Destroy(view);
    for (const Scene* scene : stage.Scenes()) {
        for (const Object* root : {&scene->world, &scene->ui, &scene->overlay}) {
            for (const std::string& used : PicturesIn(*root)) {
                unused.erase(used);
            }
        }
    }
    for (const std::string& picture : unused) {
        _kit.Remove(picture);
    }
}

Promise<> UIViewFactory::LaidOut() const { return _clock.Frames(1); }

void UIViewFactory::FailMissing(Object& view, std::string_view component) {
    const std::string path = view.Path();
    Destroy(view);
    throw std::runtime_error(fmt::format("{}: required component not found: {}", path, component));
}

}  // namespace ui

template<>
Type Describe<ui::UIViewFactory>() {
    return Class<ui::UIViewFactory>("Ui.UIViewFactory")
        .Needs<Lifetime, Holder<ui::UIRootView>, Views, Kit, Clock>();
}
