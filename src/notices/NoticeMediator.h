#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Needs.h"
#include "engine/core/Signal.h"
#include "shell/ViewContainer.h"

#include <string_view>

class Localisation;
class Sounds;

namespace definitions {
struct ManagersCardReward;
}
namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy

namespace foundation {
class ObjectPool;
}

namespace managers {
class IManagerCards;
}

namespace offers {
class IFaceOffers;
}

namespace ui {
class IScreens;
}

namespace world {
class GameWorld;
}

namespace notices {

class NoticeDontEnoughCards;
class NoticeDontEnoughHard;
class NoticeDontEnoughPie;
class NoticeView;

// Explains why something can't be paid, and offers a way to what is missing.
class NoticeMediator {
public:
    NoticeMediator(Lifetime& scopeLife, world::GameWorld& game, economy::IFinanceProcessor& finance,
                   economy::IPurchaseTracker& purchases, ui::IScreens& screens, const Localisation& texts,
                   Sounds& sounds, foundation::ObjectPool& pool,
                   shell::ViewContainer<NoticeDontEnoughHard> hard,
                   shell::ViewContainer<NoticeDontEnoughPie> pie,
                   shell::ViewContainer<NoticeDontEnoughCards> cards,
                   Maybe<managers::IManagerCards> cardViews, Maybe<offers::IFaceOffers> offers);

    Promise<> Notify(
        definitions::Price price);  // done when the player has seen it, if there is anything to see

    void CloseAllNoticeWindows();
    bool IsExplaining() const;  // one is open

    Signal<definitions::Price, definitions::ManagersCardReward> cardsBought;  // for statistics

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
    ui::IScreens& _screens;
    const Localisation& _texts;
    Sounds& _sounds;
    foundation::ObjectPool& _pool;
    shell::ViewContainer<NoticeDontEnoughHard> _hard;
    shell::ViewContainer<NoticeDontEnoughPie> _pie;
    shell::ViewContainer<NoticeDontEnoughCards> _cards;
    Maybe<managers::IManagerCards> _cardViews;
    Maybe<offers::IFaceOffers> _offers;
};

}  // namespace notices
