#include "managers/DetailedManagerMediator.h"

#include "economy/IFinanceProcessor.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "managers/ManagerDetailedView.h"
#include "scene/BuildingsViewController.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "world/Managers.h"
#include "world/Queries.h"

namespace managers {

using definitions::BuildingModelList;
using definitions::ManagerModel;

void DetailedManagerMediator::Fill(Entity manager, bool enableUpgrade) {
    const ManagerModel& model = *manager.Get<world::ManagerDefinition>().model;
    const int level = manager.Get<world::Manager>().level;
    const definitions::ManagerLevelModel& current = model.GetCurrentLevelSpec(level);
    const definitions::ManagerLevelModel& next = model.GetNextLevelSpec(level);
    const bool isLast = model.IsLastLevel(level);

    _view->SetManagerName(_texts.Translate("Managers/" + model.id));
    _view->SetManagerType(model.cardType);
    _view->SetManagerIcon(_assets.Picture(model.iconName), model.cardType);
    _view->SetBuildingType(
        _texts.Translate(_definitions.Get<BuildingModelList>()[model.resourceType]->nameTerm));
    _view->SetFarmIcon(_buildings.GetBuildingImage(model));
    _view->SetLevel(level);
    _view->SetMultipliers(level <= 0 ? 1 : static_cast<float>(current.multiplier),
                          static_cast<float>(next.multiplier));
    if (isLast) {
        _view->SetMaxLevel();
    } else {
        _view->SetCountCards(world::ValueOf<world::CountCards>(manager), current.requiredCards);
    }
    _view->SetVisibleUpgradeBtn(!isLast && enableUpgrade);
    if (!isLast) {
        SetUpgrade(manager, level);
    }
}

// The price of a promotion on its button, and whether the button is grey. The first card is always for sale.
void DetailedManagerMediator::SetUpgrade(Entity manager, int level) {
    _view->SetAffordable(level == 0 || economy::CanUpgrade(_finance, manager));
    if (level == 0) {
        _view->SetPriceLabel(_texts.Translate("Window/DetailedManagerView/FirstLevelUpgradeBtn"));
    } else {
        _view->AwaitPriceLabel(_finance.GetLabel(economy::UpgradePriceOf(manager)));
    }
}

}  // namespace managers

template<>
Type Describe<managers::DetailedManagerMediator>() {
    return Class<managers::DetailedManagerMediator>("Managers.DetailedManagerMediator")
        .Needs<shell::ViewContainer<managers::ManagerDetailedView>, shell::DefinitionsHolder,
               shell::IAssetProvider, scene::BuildingsViewController, economy::IFinanceProcessor,
               Localisation>();
}
