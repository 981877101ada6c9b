#pragma once

#include "shop/PackCards.h"
#include "updates/IUpdateBonus.h"

class Localisation;

namespace tutorial {
class LockScreenView;
}

namespace ui {
class UIViewFactory;
}

namespace updates {

class UpdateBonusView;

// Looks like a screen of the level, but no machine enters it: it may come while another one is open.
class UpdateBonusWindowFakeGameState final : public IUpdateBonus {
public:
    UpdateBonusWindowFakeGameState(Lifetime& scopeLife, tutorial::LockScreenView& lockScreen,
                                   ui::UIViewFactory& views, shop::IShopItems& items,
                                   foundation::ObjectPool& pool, const Localisation& texts)
        : life(scopeLife), _lockScreen(lockScreen), _views(views), _cards(items, pool), _texts(texts) {}

    Promise<> ShowDialog(std::string titleTerm, std::string descTerm,
                         definitions::RewardList rewards) override;

    Lifetime& life;

private:
    void ShowRewards(const UpdateBonusView& view, const definitions::RewardList& rewards);

    tutorial::LockScreenView& _lockScreen;
    ui::UIViewFactory& _views;
    shop::PackCards _cards;
    const Localisation& _texts;
};

}  // namespace updates
