#include "managers/Classes.h"

#include "engine/core/Type.h"

namespace managers {

class BuildingManagersGameState;
class BuildingManagersView;
class DetailedManagerGameState;
class DetailedManagerMediator;
class ManagerDetailedView;
class ManagerPromotion;
class ManagerScenes;
class ManagersGameState;
class ManagersItemViewFactory;
class ManagersView;
class NewAnimalGameState;
class ShopManagerItemView;
class StaffCards;
class StepFactor;
class UpgradeManagerFxController;
class UpgradeManagerNoticeView;

}  // namespace managers

TypeList managers::Classes() {
    return TypeList()
        .Add<ManagersItemViewFactory, UpgradeManagerFxController, ManagerScenes, StepFactor>()
        .Add<StaffCards, DetailedManagerMediator, ManagerPromotion>()
        .Add<ManagersGameState, BuildingManagersGameState, DetailedManagerGameState, NewAnimalGameState>();
}

TypeList managers::Components() {
    return TypeList()
        .Add<BuildingManagersView, ManagerDetailedView, ManagersView, ShopManagerItemView,
             UpgradeManagerNoticeView>();
}
