#include "updates/UpdateBonusScreen.h"

#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "shop/OfferLayoutPreset.h"
#include "shop/ShopChestItemView.h"
#include "tutorial/LockScreenView.h"
#include "ui/UIViewFactory.h"
#include "updates/UpdateBonusView.h"

namespace updates {

Promise<> UpdateBonusScreen::ShowDialog(std::string titleTerm, std::string descTerm,
                                        definitions::RewardList rewards) {
    _titleTerm = std::move(titleTerm);
    _descTerm = std::move(descTerm);
    _rewards = std::move(rewards);
    return ShowAndWait();
}

Promise<> UpdateBonusScreen::DoShow(Lifetime& visit) {
    _lockScreen.Lock();  // until there is something to tap
    _view = co_await _views.CreateView<UpdateBonusView>("UpdateBonus",
                                                        ui::UIViewFactory::ViewRoot::SystemOverlay);
    _view->SetTitle(_texts.Translate(_titleTerm));
    _view->SetDescription(_texts.Translate(_descTerm));
    _view->closeClicked.Subscribe(visit, [this] { Hide(); });
    ShowRewards();
    _view->Show();
    _lockScreen.Unlock();
}

Promise<> UpdateBonusScreen::DoHide() {
    co_await _view->Hide();
    _cards.Recycle();
    _views.DestroyAndUnloadView(_view->Owner());
}

void UpdateBonusScreen::ShowRewards() {
    const shop::OfferLayoutPreset* places =
        _rewards.empty() ? nullptr : _view->GetLayoutPreset(_rewards.size());
    if (!places) {
        return;
    }
    for (const Ref<shop::IShopBaseItemView>& card : _cards.Spawn(_rewards, *places)) {
        if (auto* chest = dynamic_cast<shop::OfferChestItemView*>(card.Get())) {
            chest->SetInfoButtonEnabled(false);
        }
    }
}

}  // namespace updates

template<>
Type Describe<updates::UpdateBonusScreen>() {
    using namespace updates;
    return Class<UpdateBonusScreen>("Updates.UpdateBonusScreen")
        .Is<IUpdateBonus>()
        .Needs<Lifetime, tutorial::LockScreenView, ui::UIViewFactory, shop::IShopItems,
               foundation::ObjectPool, Localisation>();
}
