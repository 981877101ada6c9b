#include "world/Queries.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/ViewState.h"

#include <algorithm>
#include <stdexcept>

using namespace world;
using definitions::ContentFilterType;
using definitions::LevelType;

namespace {

ContentFilterType ParseFilter(std::string_view text) {
    const std::optional<ContentFilterType> type = ToEnum<ContentFilterType>(Trim(text));
    if (!type) {
        throw std::invalid_argument(Fill("Unknown enum (ContentFilterType) value: '{0}'", {text}));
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
    const Entity found = FindBy(game.Select(All<Manager, ManagerModel>()), &Manager::id, managerId);
    if (!found.Alive()) {
        LogError("Cannot find manager id='" + std::string(managerId) + "'");
    }
    return found;
}

bool world::TakesPart(const GameWorld& game, const definitions::ManagerModel& manager, LevelType levelType) {
    const auto* event = game.Try<CurrentThematicEvent>();
    const auto& filters = manager.contentFilterTypes;
    return std::ranges::count(filters,
                              GetCurrentLocationType(levelType, event ? event->modelId : "", filters)) > 0;
}

std::vector<Entity> world::GetManagerEntities(GameWorld& game, definitions::BuildingResourceType goods,
                                              LevelType levelType) {
    std::vector<Entity> managers;
    for (const Entity entity : game.Select(All<Manager, ManagerModel>())) {
        const definitions::ManagerModel& model = *entity.Get<ManagerModel>().model;
        if (model.resourceType == goods && TakesPart(game, model, levelType)) {
            managers.push_back(entity);
        }
    }
    return managers;
}

Entity world::GetBuildingEntity(GameWorld& game, int buildingNumber) {
    return FindBy(game.Select(All<BuildingConfig, BuildingNumber, BuildingModel>()), &BuildingNumber::value,
                  buildingNumber);
}

Entity world::GetBuildingEntity(GameWorld& game, definitions::BuildingResourceType goods) {
    for (const Entity building : game.Select(All<BuildingConfig, BuildingNumber, BuildingModel>())) {
        if (building.Get<BuildingModel>().model->resourceType == goods) {
            return building;
        }
    }
    return {};
}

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
