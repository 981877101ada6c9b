#include "shop/NoticeWindow.h"

#include "engine/device/Sounds.h"
#include "foundation/ObjectPool.h"
#include "shell/IAssetProvider.h"
#include "ui/NoticeRewardView.h"

namespace shop {

ui::NoticeRewardView& NoticeWindow::Begin() {
    _pool.Clear(_view->RewardRoot());
    _view->Clear();
    return *_view;
}

ui::NoticeRewardView* NoticeWindow::BeginWithSprite(std::string_view name) {
    const auto sprite = _assets.Load<shell::Sprite>(name);
    if (!sprite) {
        return nullptr;
    }
    Begin().SetSprite(sprite->picture);
    return &*_view;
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
        .Needs<shell::ViewContainer<ui::NoticeRewardView>, foundation::ObjectPool, shell::IAssetProvider,
               Sounds>();
}
