#include "world/Queries.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/ViewState.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

using namespace world;
using definitions::BuildingResourceType;
using definitions::BuildingTypeEnum;
using definitions::ContentFilterType;
using definitions::LevelType;

namespace {

ContentFilterType ParseFilter(std::string_view text) {
    const std::optional<ContentFilterType> type = ToEnum<ContentFilterType>(Trim(text));
    if (!type) {
        throw std::invalid_argument(fmt::format("Unknown enum (ContentFilterType) value: '{}'", text));
    }
    return *type;
}

template<class Flag>
void SetFlag(GameWorld& game, bool present) {
    game.Set<Flag>(present);
}

constexpr void (*setters[])(GameWorld&, bool) = {SetFlag<BottomAvailableShow>,
                                                 SetFlag<AvailableOffers>,
                                                 SetFlag<QuestAvailableShow>,
                                                 SetFlag<SettingsAvailableShow>,
                                                 SetFlag<ManagerOnBuildingAvailableShow>,
                                                 SetFlag<BottomX2AnimationAvailableShow>,
                                                 SetFlag<NewAnimalAnimationAvailableShow>,
                                                 SetFlag<NewAnimalSkinAnimationAvailableShow>,
                                                 SetFlag<IncreaseFarmMultiplierAnimationAvailableShow>};

}  // namespace

Entity world::GetManagerEntity(GameWorld& game, std::string_view managerId) {
    const Entity found = FindBy(game.Select(All<Manager, ManagerDefinition>()), &Manager::id, managerId);
    if (!found.Alive()) {
        LogError("Cannot find manager id='" + std::string(managerId) + "'");
    }
    return found;
}

bool world::TakesPart(const GameWorld& game, Entity manager, LevelType levelType) {
    const auto* event = game.Try<CurrentThematicEvent>();
    const auto& filters = manager.Get<ManagerDefinition>().model->contentFilterTypes;
    return std::ranges::count(filters,
                              GetCurrentLocationType(levelType, event ? event->modelId : "", filters)) > 0;
}

bool world::IsAway(const GameWorld& game, Entity manager) {
    return manager.Alive() && !game.Has<UseEventPieCurrency>() &&
           !TakesPart(game, manager, LevelType::Campaign);
}

std::vector<Entity> world::GetAllManagerEntities(GameWorld& game, BuildingResourceType goods) {
    std::vector<Entity> managers;
    for (const Entity entity : game.Select(All<Manager, ManagerDefinition>())) {
        if (entity.Get<ManagerDefinition>().model->resourceType == goods) {
            managers.push_back(entity);
        }
    }
    return managers;
}

std::vector<Entity> world::GetManagerEntities(GameWorld& game, BuildingResourceType goods,
                                              LevelType levelType) {
    std::vector<Entity> managers = GetAllManagerEntities(game, goods);
    std::erase_if(managers,
                  [&game, levelType](Entity manager) { return !TakesPart(game, manager, levelType); });
    return managers;
}

Entity world::GetBuildingEntity(GameWorld& game, int buildingNumber) {
    return FindBy(game.Select(All<BuildingConfig, BuildingNumber, BuildingDefinition>()),
                  &BuildingNumber::value, buildingNumber);
}

Entity world::GetBuildingEntity(GameWorld& game, BuildingResourceType goods) {
    for (const Entity building : game.Select(All<BuildingConfig, BuildingNumber, BuildingDefinition>())) {
        if (building.Get<BuildingDefinition>().model->resourceType == goods) {
            return building;
        }
    }
    return {};
}

BuildingTypeEnum world::GetBuildingTypeEnum(Entity building) {
    return building.Has<BusinessBuilding>() ? BuildingTypeEnum::Business : BuildingTypeEnum::None;
}

int world::GetHighestNumber(const Group& buildings) {
    int highest = 0;
    for (const Entity building : buildings) {
        highest = std::max(highest, building.Get<BuildingNumber>().value);
    }
    return highest;
}

int world::GetCountAllBuildings(GameWorld& game) { return GetHighestNumber(game.Select<BuildingNumber>()); }

int world::GetCountBusinessBuildings(GameWorld& game) {
    return GetHighestNumber(game.Select(All<BusinessBuilding, BuildingNumber>()));
}

int world::GetCountBuildings(GameWorld& game, BuildingTypeEnum type) {
    return type == BuildingTypeEnum::None       ? GetCountAllBuildings(game)
           : type == BuildingTypeEnum::Business ? GetCountBusinessBuildings(game)
                                                : 0;
}

int world::GetMaxOpenedNumberBuilding(GameWorld& game) {
    return GetHighestNumber(game.Select(All<BuildingNumber, Opened>()));
}

bool world::CanPayWithVideos(const GameWorld& game) {
    return game.Has<NoAdsPurchased>() || !game.Has<VideosMissing>();
}

BigInt world::StockOf(Entity holder) { return ValueOf<AccumulatedProduct>(holder); }

ContentFilterType world::GetCurrentLocationType(LevelType levelType, std::string_view eventId,
                                                std::span<const ContentFilterType> contentFilterTypes) {
    if (levelType == LevelType::Campaign || levelType == LevelType::Bonus) {
        return ContentFilterType::Default;
    }
    if (levelType != LevelType::ThematicEvent || eventId.empty()) {
        return ContentFilterType::None;
    }
    const ContentFilterType type = ParseFilter(eventId);
    return std::ranges::count(contentFilterTypes, type) > 0 ? type : ContentFilterType::None;
}

void world::SetAvailable(GameWorld& game, ViewAvailableShowType type, bool isAvailable) {
    const auto index = static_cast<std::size_t>(type);
    Expect(index < std::size(setters), "only a known part of the screen can be shown");
    setters[index](game, isAvailable);
}
