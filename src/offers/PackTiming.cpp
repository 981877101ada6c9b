#include "offers/PackTiming.h"

#include "foundation/TimeCheatPrevention.h"
#include "shop/OfferNews.h"
#include "states/Interruptions.h"
#include "world/EcsWorlds.h"
#include "world/Offers.h"
#include "world/Queries.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace offers {

namespace {

constexpr double playsFirst = 300;  // seconds that a player plays before a pack comes forward by itself
constexpr double betweenTwo = 300;  // seconds from one pack to the next
constexpr double samePack = Duration::secondsInDay;  // until the same pack comes again
constexpr double never = std::numeric_limits<double>::infinity();

}  // namespace

PackTiming::PackTiming(Lifetime& scopeLife, world::GameWorld& game,
                       const foundation::TimeCheatPrevention& time,
                       Later<states::Interruptions> interruptions, shop::OfferNews& news)
    : life(scopeLife), _game(game), _time(time), _interruptions(interruptions) {
    news.shown.Subscribe(life, [this](const shop::OfferNews::Offer& offer) {
        if (offer.window == shop::OfferNews::Window::Pack) {
            auto seen = world::ValueOf<world::SeenPacks>(_game);
            seen[offer.offerId + offer.variant] = _time.GetDateTimeUTC();
            _game.Replace<world::SeenPacks>(std::move(seen));
        }
    });
}

bool PackTiming::MayCome(const std::string& pack) const {
    return _interruptions->PlayedFor() >= playsFirst && MayAnswer(pack);
}

bool PackTiming::MayAnswer(const std::string& pack) const {
    return SinceSeen(pack) >= samePack && SinceAnySeen() >= betweenTwo;
}

bool PackTiming::HasLastChance(const std::string& pack) const {
    const double since = SinceSeen(pack);
    return since >= samePack && since < never;
}

// Times in the future count, too: the clock is or was wrong, which must not hold a pack back for longer.
double PackTiming::Since(DateTime seen) const { return std::abs(_time.GetSecondsSinceTimeUTC(seen)); }

double PackTiming::SinceSeen(const std::string& pack) const {
    const auto* seen = _game.Try<world::SeenPacks>();
    return seen && seen->value.contains(pack) ? Since(seen->value.at(pack)) : never;
}

double PackTiming::SinceAnySeen() const {
    double since = never;
    if (const auto* seen = _game.Try<world::SeenPacks>()) {
        for (const auto& [_, time] : seen->value) {
            since = std::min(since, Since(time));
        }
    }
    return since;
}

}  // namespace offers

template<>
Type Describe<offers::PackTiming>() {
    return Class<offers::PackTiming>("Offers.PackTiming")
        .Needs<Lifetime, world::GameWorld, foundation::TimeCheatPrevention, Later<states::Interruptions>,
               shop::OfferNews>();
}
