#include "offers/DailyBonusDays.h"

#include "definitions/GlobalConstants.h"
#include "definitions/Shop.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Needs.h"
#include "foundation/TimeCheatPrevention.h"
#include "offers/DailyBonusView.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Offers.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <algorithm>

namespace offers {

using world::DailyBonusProgress;

void DailyBonusDays::Begin() {
    if (!_game.Has<DailyBonusProgress>()) {
        _game.Replace<DailyBonusProgress>(0, _time.GetDateTimeUTC().Midnight());
    }
}

int DailyBonusDays::Count() const {
    return static_cast<int>(std::min(_view->DailyBonusItemViews().size(),
                                     _definitions.Get<definitions::DailyBonusesDef>().items.size()));
}

// The table may have become shorter since that day was saved.
int DailyBonusDays::Today() const {
    const auto* progress = _game.Try<DailyBonusProgress>();
    return progress ? std::max(progress->id, 0) % Count() : 0;
}

const definitions::DailyBonusDef& DailyBonusDays::BonusOf(int day) const {
    return _definitions.Get<definitions::DailyBonusesDef>().items[day];
}

// Once a day, beginning in the town that the data names.
bool DailyBonusDays::IsReady() const {
    const auto& constants = _definitions.Get<definitions::GlobalConstants>();
    if (!_game.Has<world::DailyBonusUnlocked>() || Count() == 0 ||
        world::ValueOf<world::LevelId>(_game) < constants.dailyBonusUnlockLvl) {
        return false;
    }
    const auto* progress = _game.Try<DailyBonusProgress>();
    const double wait = progress ? -_time.GetSecondsSinceTimeUTC(progress->dateTime.Midnight()) : 0;
    return wait <= 0 || wait > Duration::secondsInDay;  // a longer wait means that the clock was wrong
}

void DailyBonusDays::Collect() {
    const int today = Today();
    const DailyBonusProgress before = _game.Get<DailyBonusProgress>();
    const DailyBonusProgress next{(today + 1) % Count(),
                                  _time.GetDateTimeUTC() + Duration::Seconds(Duration::secondsInDay)};
    _purchases.Grant(
        {.reward = BonusOf(today).reward,
         .mark = [this, next] { _game.Replace<DailyBonusProgress>(next.id, next.dateTime); },
         .takeBack = [this, before] { _game.Replace<DailyBonusProgress>(before.id, before.dateTime); }});
}

}  // namespace offers

template<>
Type Describe<offers::DailyBonusDays>() {
    using namespace offers;
    return Class<DailyBonusDays>("Offers.DailyBonusDays")
        .Needs<world::GameWorld, shell::DefinitionsHolder, foundation::TimeCheatPrevention,
               economy::IPurchaseTracker, shell::ViewContainer<DailyBonusView>>();
}
