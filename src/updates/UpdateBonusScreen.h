#pragma once

#include "engine/stage/Ref.h"
#include "shop/PackCards.h"
#include "ui/UIScreen.h"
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

// Shows the gifts of an update, even while another screen is open. Its window exists only while it is shown.
class UpdateBonusScreen final : public ui::UIScreen, public IUpdateBonus {
public:
    UpdateBonusScreen(Lifetime& scopeLife, tutorial::LockScreenView& lockScreen, ui::UIViewFactory& views,
                      shop::IShopItems& items, foundation::ObjectPool& pool, const Localisation& texts)
        : UIScreen(scopeLife), _lockScreen(lockScreen), _views(views), _cards(items, pool), _texts(texts) {}

    Promise<> ShowDialog(std::string titleTerm, std::string descTerm,
                         definitions::RewardList rewards) override;

private:
    Promise<> DoShow(Lifetime& visit) override;
    Promise<> DoHide() override;
    void ShowRewards();

    tutorial::LockScreenView& _lockScreen;
    ui::UIViewFactory& _views;
    shop::PackCards _cards;
    const Localisation& _texts;

    std::string _titleTerm;
    std::string _descTerm;
    definitions::RewardList _rewards;
    Ref<UpdateBonusView> _view;
};

}  // namespace updates
