#include "Session.h"

#include "definitions/Shop.h"
#include "economy/SessionDataStorage.h"
#include "persistence/GameDataStorage.h"
#include "shop/IShopCatalogue.h"
#include "towns/ChangeLevelController.h"
#include "world/Offers.h"

namespace play {

bool Session::ToFarm() {
    if (!ToTutorial()) {
        return false;
    }
    SkipTutorial();
    return true;
}

bool Session::ToTutorial() {
    for (int frame = 0; frame < 600; ++frame) {
        if (IsOnFarm()) {
            return true;
        }
        if (HasLevel() && !hasNewOffers) {
            for (const definitions::ShopItemModel* item : Get<shop::IShopCatalogue>().ShopItems()) {
                Get<economy::SessionDataStorage>().shownOffers.insert(item->id);
            }
        }
        if (HasLevel() && !hasNewEvent) {
            Get<persistence::GameDataStorage>().isShowThematicEventWelcomeWindow = true;
        }
        if (HasLevel() && !hasDailyBonus) {
            constexpr Duration years{1000 * 86400 * Duration::perSecond};
            Game().Replace<world::DailyBonusProgress>(0, _machine.clock.Now() + years);
        }
        Play(.1);
    }
    return false;
}

void Session::LeaveFor(int level) {
    Get<towns::ChangeLevelController>().StartNewLevel(level);
    Play(.1);
}

}  // namespace play
