#pragma once

#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"

class Localisation;

namespace economy {
class IFinanceProcessor;
}

namespace scene {
class BuildingsViewController;
}

namespace shell {
class DefinitionsHolder;
class IAssetProvider;
}  // namespace shell

namespace managers {

class ManagerDetailedView;

// Fills the window of one manager: name and portrait, how strong the manager is, and what is still missing.
class DetailedManagerMediator {
public:
    DetailedManagerMediator(shell::ViewContainer<ManagerDetailedView> view,
                            const shell::DefinitionsHolder& definitions, shell::IAssetProvider& assets,
                            scene::BuildingsViewController& buildings, economy::IFinanceProcessor& finance,
                            const Localisation& texts)
        : _view(view),
          _definitions(definitions),
          _assets(assets),
          _buildings(buildings),
          _finance(finance),
          _texts(texts) {}

    void Fill(Entity manager, bool enableUpgrade);

private:
    void SetUpgrade(Entity manager, int level);

    shell::ViewContainer<ManagerDetailedView> _view;
    const shell::DefinitionsHolder& _definitions;
    shell::IAssetProvider& _assets;
    scene::BuildingsViewController& _buildings;
    economy::IFinanceProcessor& _finance;
    const Localisation& _texts;
};

}  // namespace managers
