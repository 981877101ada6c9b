#include "shell/UIWindow.h"

#include "engine/stage/Object.h"
#include "engine/stage/WindowView.h"

#include <vector>

namespace shell {

namespace {

Promise<> ShowView(WindowView& view, UIShowFlags flags) {
    const bool isNew = flags & UIShowFlags::New;
    if (isNew && view.GetState() != WindowView::State::Visible && view.Owner().tag == UIWindow::rootTag) {
        view.Owner().SetLast();
    }
    return view.Show(flags & UIShowFlags::Instant, !isNew);
}

}  // namespace

WindowView& UIWindow::View() const {
    if (!_view) {
        _view = Owner().Find<WindowView>();
    }
    if (!_view) {
        _view = Owner().Add<WindowView>(IsModalWindow());
    }
    return *_view;
}

// Views that were given the same name come and go together.
template<class F>
Promise<> UIWindow::MoveAll(const F& move) const {
    WindowView& own = View();
    if (own.category == WindowView::defaultCategory || own.viewName == WindowView::defaultName) {
        return move(own);
    }
    std::vector<Ref<WindowView>> views;
    for (WindowView* view : own.SameViews()) {
        views.emplace_back(view);
    }
    std::vector<Promise<>> moves;
    for (const Ref<WindowView>& view : views) {
        if (view) {
            moves.push_back(move(*view));
        }
    }
    return All(moves);
}

Promise<> UIWindow::Show(UIShowFlags flags) {
    if (!Alive(GetHandle())) {
        return {};
    }
    if (!std::exchange(_isShowCalled, true)) {
        OnShow();
    }
    return MoveAll([flags](WindowView& view) { return ShowView(view, flags); });
}

Promise<> UIWindow::Show(bool isGoingBack) {
    return Show(isGoingBack ? UIShowFlags::None : UIShowFlags::New);
}

Promise<> UIWindow::Hide(bool instant) {
    if (!Alive(GetHandle())) {
        return {};
    }
    if (std::exchange(_isShowCalled, false)) {
        OnHide();
    }
    return MoveAll([instant](WindowView& view) { return view.Hide(instant); }).Then(life, [this] {
        hidden.Raise();
    });
}

bool UIWindow::IsVisible() const {
    return Alive(GetHandle()) && View().GetState() == WindowView::State::Visible &&
           Owner().ActiveInHierarchy();
}

}  // namespace shell
