#pragma once

#include "definitions/Prices.h"
#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"

#include <string_view>

class Localisation;

namespace economy {
class IFinanceProcessor;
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

class MissingCards;
class NoticeDontEnoughCards;
class NoticeDontEnoughHard;
class NoticeDontEnoughPie;
class NoticeView;

// Explains why something can't be paid, and offers a way to get what is missing. Coins have no such window:
// their counter shakes (`Counter.anim`).
class NoticeMediator {
public:
    NoticeMediator(Lifetime& life, world::GameWorld& game, economy::IFinanceProcessor& finance,
                   ui::IScreens& screens, const Localisation& texts, shell::UIWindowContainer& windows,
                   MissingCards& missingCards, Maybe<offers::IFaceOffers> offers);

    // Done when the player has seen it, if there is anything to see.
    Promise<> Notify(definitions::Price price);

    void CloseAllNoticeWindows();
    bool IsExplaining() const;  // one is open

private:
    struct Lack {
        definitions::Price missing;  // null when there is enough
        NoticeView* window = nullptr;
        std::string_view term;
        std::string_view shopCategory;  // empty when it is not for sale
    };
    Lack FindLack(const definitions::IPrice& price) const;
    Promise<> Explain(const Lack& lack);

    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    ui::IScreens& _screens;
    const Localisation& _texts;
    shell::ViewContainer<NoticeDontEnoughHard> _hard;
    shell::ViewContainer<NoticeDontEnoughPie> _pie;
    shell::ViewContainer<NoticeDontEnoughCards> _cards;
    MissingCards& _missingCards;
    Maybe<offers::IFaceOffers> _offers;
};

}  // namespace notices
