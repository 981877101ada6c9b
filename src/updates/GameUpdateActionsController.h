#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"

#include <vector>

namespace definitions {
struct IUpdateCondition;
struct UpdateVersionModel;
}  // namespace definitions

namespace economy {
class IFinanceProcessor;
}

namespace persistence {
class PlayerGlobalsService;
class SerializationService;
}  // namespace persistence

namespace shell {
class DefinitionsHolder;
}

namespace towns {
class CampaignService;
}

namespace tutorial {
class ITutorial;
}

namespace updates {

class IUpdateBonus;

// Repairs or rewards the profiles of players who had the game before an update, once for each update. New
// players need neither. The game doesn't do this yet: UpdateBonusGameState says what is missing.
class GameUpdateActionsController {
public:
    GameUpdateActionsController(Lifetime& scopeLife, const shell::DefinitionsHolder& definitions,
                                persistence::PlayerGlobalsService& globals,
                                persistence::SerializationService& saves, towns::CampaignService& campaign,
                                economy::IFinanceProcessor& finance, Holder<IUpdateBonus> bonus,
                                Holder<tutorial::ITutorial> tutorial);

    void ProcessGameLoaded();             // what concerns the profile, before a town is loaded from it
    Promise<> ProcessSceneLoadedAsync();  // what needs a town. If it fails, the next start repeats it

    Lifetime& life;

private:
    using Version = definitions::UpdateVersionModel;

    bool Passes(const definitions::IUpdateCondition& condition) const;
    bool IsDue(const Version& version) const;
    void ChangeProfile(const Version& version);
    Promise<> Grant(const Version& version);
    void MakeAllVersionsCompleted();

    const shell::DefinitionsHolder& _definitions;
    persistence::PlayerGlobalsService& _globals;
    persistence::SerializationService& _saves;
    towns::CampaignService& _campaign;
    economy::IFinanceProcessor& _finance;
    Holder<IUpdateBonus> _bonus;
    Holder<tutorial::ITutorial> _tutorial;
    std::vector<const Version*> _due;  // kept from the first step to the second, ordered by id
};

}  // namespace updates
