#pragma once

#include "definitions/Shop.h"
#include "engine/core/Needs.h"
#include "offers/IManagerOffers.h"

#include <set>

namespace shell {
class DefinitionsHolder;
}
namespace states {
class GameStateMachine;
}
namespace world {
class GameWorld;
}

namespace offers {

// Makes a pack of the very cards that somebody lacks for a manager: once for each manager in a visit of a
// town.
class OneTimeOfferController final : public IManagerOffers {
public:
    OneTimeOfferController(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                           Later<states::GameStateMachine> machine)
        : _game(game), _definitions(definitions), _machine(machine) {}

    bool TryGenerateOneTimeOffer(const definitions::ManagersCardPrice& missing,
                                 Callback<void()> onClose = {}) override;

private:
    const definitions::OneTimeManagerOfferModel* FindTemplate(
        const definitions::ManagersCardPrice& price) const;
    definitions::Reward PiesOf(const definitions::OneTimeManagerOfferModel& model,
                               const definitions::PackReward& pack) const;

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    Later<states::GameStateMachine> _machine;
    std::set<std::string> _showedOffers;  // the managers
};

}  // namespace offers
