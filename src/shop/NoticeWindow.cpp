#include "shop/NoticeWindow.h"

#include "engine/device/Sounds.h"
#include "foundation/ObjectPool.h"
#include "ui/NoticeRewardView.h"

namespace shop {

ui::NoticeRewardView& NoticeWindow::Begin() {
    _pool.Clear(_view->RewardRoot());
    _view->Clear();
    return *_view;
}

Object& NoticeWindow::SpawnObject(std::string_view view) { return _pool.Spawn(view, _view->RewardRoot()); }

// A tap on what is still on its way was meant for the notice before.
Promise<> NoticeWindow::ShowUntilTapped(Lifetime&) {
    _sounds.Play("reward");
    co_await _view->Show();
    co_await _view->Tapped();
}

void NoticeWindow::Hide() { _view->Hide(); }

}  // namespace shop

template<>
Type Describe<shop::NoticeWindow>() {
    return Class<shop::NoticeWindow>("Shop.NoticeWindow")
        .Needs<shell::ViewContainer<ui::NoticeRewardView>, foundation::ObjectPool, Sounds>();
}
