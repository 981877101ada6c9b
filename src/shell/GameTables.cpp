#include "definitions/Boosters.h"
#include "definitions/Chests.h"
#include "definitions/Collections.h"
#include "definitions/GameEvents.h"
#include "definitions/GameUpdates.h"
#include "definitions/GlobalConstants.h"
#include "definitions/Levels.h"
#include "definitions/Managers.h"
#include "definitions/Shelter.h"
#include "definitions/Shop.h"
#include "definitions/ThematicEvents.h"
#include "definitions/Tutorial.h"
#include "definitions/Valley.h"
#include "shell/DefinitionTable.h"
#include "shell/DefinitionsHolder.h"

using namespace definitions;

namespace shell {

std::span<const DefinitionTable> GameTables() {
    static constexpr DefinitionTable tables[] = {
        One<CollectionItemsListModel>("CollectionItemsList"),
        List<CollectionModel>("Collections"),
        Series<LevelModel>("Level_"),
        List<ManagerModel>("Managers"),
        One<GlobalConstants>("GlobalConstants"),
        List<ThematicEventsRanksSetModel>("ThematicEventsRanks"),
        List<ThematicEventsLeaderboardModel>("ThematicEventsLeaderboard"),
        List<ThematicEventModel>("ThematicEvents"),
        List<InAppModel>("InApps"),
        One<PlayerModel>("Player"),
        One<GameUpdateVersionListModel>("GameUpdateActions"),
        One<ShopModel>("Shop"),
        One<BuildingModelList>("BuildingModelList"),
        List<GameEventChannelModel>("GameConfigs"),
        One<BoostersDef>("Boosters"),
        One<ShelterMiniGameDef>("ShelterMiniGame"),
        One<DailyBonusesDef>("DailyBonuses"),
        List<ChestModel>("Chests"),
        List<BuildingResourceModel>("BuildingResources"),
        List<OneTimeManagerOfferModel>("OneTimeManagerOffer"),
        List<ShopViewItemModel>("ShopViews"),
        List<TutorialChapter>("TutorialConfig"),
        Series<Valley>("Valley_"),
    };
    return tables;
}

}  // namespace shell
