#pragma once

#include "definitions/Shop.h"
#include "engine/core/Needs.h"
#include "offers/IManagerOffers.h"

namespace definitions {
struct PackReward;
}
namespace shell {
class DefinitionsHolder;
class IGameInitializer;
}  // namespace shell
namespace states {
class GameStateMachine;
}
namespace world {
class GameWorld;
}

namespace offers {

class PackTiming;

// Offers players who lack cards of a manager a pack of these very cards, where there is a store to sell it.
class OneTimeOfferController final : public IManagerOffers {
public:
    OneTimeOfferController(world::GameWorld& game, const shell::IGameInitializer& build,
                           const shell::DefinitionsHolder& definitions, const PackTiming& timing,
                           Later<states::GameStateMachine> machine)
        : _game(game), _build(build), _definitions(definitions), _timing(timing), _machine(machine) {}

    bool TryGenerateOneTimeOffer(const definitions::ManagersCardPrice& missing,
                                 Callback<void()> onClose = {}) override;

private:
    const definitions::OneTimeManagerOfferModel* FindTemplate(
        const definitions::ManagersCardPrice& price) const;
    definitions::Reward PiesOf(const definitions::OneTimeManagerOfferModel& model,
                               const definitions::PackReward& pack) const;

    world::GameWorld& _game;
    const shell::IGameInitializer& _build;
    const shell::DefinitionsHolder& _definitions;
    const PackTiming& _timing;
    Later<states::GameStateMachine> _machine;
};

}  // namespace offers
