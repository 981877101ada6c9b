#pragma once

#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "engine/core/Needs.h"
#include "engine/core/Signal.h"
#include "shell/ViewContainer.h"

#include <string_view>

class Localisation;
class Sounds;

namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy

namespace foundation {
class ObjectPool;
}

namespace shop {
class INoticeCards;
}  // namespace shop

namespace world {
class GameWorld;
}

namespace ui {

class IFaceOffers;
class IScreens;
class NoticeDontEnoughCards;
class NoticeDontEnoughHard;
class NoticeDontEnoughPie;
class NoticeView;

// Explains why something can't be paid, and offers a way to what is missing.
class NoticeMediator {
public:
    NoticeMediator(Lifetime& scopeLife, world::GameWorld& game, economy::IFinanceProcessor& finance,
                   economy::IPurchaseTracker& purchases, IScreens& screens, const Localisation& texts,
                   Sounds& sounds, foundation::ObjectPool& pool,
                   shell::ViewContainer<NoticeDontEnoughHard> hard,
                   shell::ViewContainer<NoticeDontEnoughPie> pie,
                   shell::ViewContainer<NoticeDontEnoughCards> cards, Maybe<shop::INoticeCards> cardViews,
                   Maybe<IFaceOffers> offers);

    Promise<> Notify(
        definitions::Price price);  // done when the player has seen it, if there is anything to see

    void CloseAllNoticeWindows();

    Lifetime& life;

private:
    struct Lack {
        definitions::Price missing;  // null when there is enough
        NoticeView* window = nullptr;
        std::string_view term;
        std::string_view shopCategory;  // empty when it is not for sale
    };
    Lack FindLack(const definitions::IPrice& price) const;
    Promise<> Explain(const Lack& lack);
    Promise<> OfferCards(const definitions::ManagersCardPrice& price);
    Promise<> BuyCards(definitions::Price price, definitions::ManagersCardReward cards);

    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    IScreens& _screens;
    const Localisation& _texts;
    Sounds& _sounds;
    foundation::ObjectPool& _pool;
    shell::ViewContainer<NoticeDontEnoughHard> _hard;
    shell::ViewContainer<NoticeDontEnoughPie> _pie;
    shell::ViewContainer<NoticeDontEnoughCards> _cards;
    Maybe<shop::INoticeCards> _cardViews;
    Maybe<IFaceOffers> _offers;
};

}  // namespace ui
