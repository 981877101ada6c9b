#include "updates/UpdateBonusWindowFakeGameState.h"

#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "shop/OfferLayoutPreset.h"
#include "shop/ShopChestItemView.h"
#include "tutorial/LockScreenView.h"
#include "ui/UIViewFactory.h"
#include "updates/UpdateBonusView.h"

namespace updates {

Promise<> UpdateBonusWindowFakeGameState::ShowDialog(std::string titleTerm, std::string descTerm,
                                                     definitions::RewardList rewards) {
    _lockScreen.Lock();  // until there is something to tap
    const Ref<UpdateBonusView> view = co_await _views.CreateView<UpdateBonusView>(
        "UpdateBonus", ui::UIViewFactory::ViewRoot::SystemOverlay);
    view->SetTitle(_texts.Translate(titleTerm));
    view->SetDescription(_texts.Translate(descTerm));
    ShowRewards(*view, rewards);
    view->Show();
    _lockScreen.Unlock();

    Deferred<> closed;
    Lifetime dialog;
    view->closeClicked.Subscribe(dialog, [&closed] { closed.Complete(); });
    co_await closed.Get();
    co_await view->Hide();
    _cards.Recycle();
    _views.DestroyAndUnloadView(view->Owner());
}

void UpdateBonusWindowFakeGameState::ShowRewards(const UpdateBonusView& view,
                                                 const definitions::RewardList& rewards) {
    const shop::OfferLayoutPreset* places = rewards.empty() ? nullptr : view.GetLayoutPreset(rewards.size());
    if (!places) {
        return;
    }
    for (const Ref<shop::IShopBaseItemView>& card : _cards.Spawn(rewards, *places)) {
        if (auto* chest = dynamic_cast<shop::OfferChestItemView*>(card.Get())) {
            chest->SetInfoButtonEnabled(false);
        }
    }
}

}  // namespace updates

template<>
Type Describe<updates::UpdateBonusWindowFakeGameState>() {
    using namespace updates;
    return Class<UpdateBonusWindowFakeGameState>("Updates.UpdateBonusWindowFakeGameState")
        .Is<IUpdateBonus>()
        .Needs<Lifetime, tutorial::LockScreenView, ui::UIViewFactory, shop::IShopItems,
               foundation::ObjectPool, Localisation>();
}
