#include "quests/QuestPictures.h"

#include "chests/ChestContents.h"
#include "definitions/Chests.h"
#include "definitions/GlobalConstants.h"
#include "definitions/QuestTriggers.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "scene/BuildingResourceController.h"
#include "scene/BuildingsViewController.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Queries.h"

namespace quests {

using namespace definitions;

std::string QuestPictures::Load(const std::string& sprite) const {
    const auto found = sprite.empty() ? nullptr : _assets.Load<shell::Sprite>(sprite);
    return found ? found->picture : "";
}

std::string QuestPictures::IconOf(const definitions::Quest& quest) const { return Load(SpriteOf(quest)); }

std::string QuestPictures::SpriteOf(const definitions::Quest& quest) const {
    const auto* goal = dynamic_cast<const TargetBuildingTrigger*>(quest.questTrigger.get());
    const Entity building = goal ? world::GetBuildingEntity(_game, goal->buildingNumber) : Entity();
    if (!building.Alive()) {
        return GetQuestIconName(quest.questIcon);
    }
    const BaseBuildingModel& model = *building.Get<world::BuildingDefinition>().model;
    if (dynamic_cast<const TargetBuildingEarnedTrigger*>(goal)) {
        const auto* goods = _resources.GetResourceModel(model.resourceType, model.viewResourceType);
        return goods ? goods->uiViewName : "";
    }
    const bool isDetailed = _definitions.Get<GlobalConstants>().globalQuestsDetailedInformation;
    return GetQuestIconName(
        quest.questIcon, isDetailed ? scene::BuildingsViewController::GetIconViewName(model.viewName) : "");
}

std::string QuestPictures::RewardOf(const definitions::Quest& quest) const {
    return Load(RewardSpriteOf(quest));
}

std::string QuestPictures::RewardSpriteOf(const definitions::Quest& quest) const {
    if (!quest.reward) {
        return "";
    }
    const IReward& reward = *quest.reward;
    if (const char* small = LookOf(reward).smallPicture; *small) {
        return small;
    }
    const auto* chest = dynamic_cast<const ChestReward*>(&reward);
    if (chest && !chest->ViewId().empty()) {
        return PictureNameOf(*chest);
    }
    return _levels.LevelType() == LevelType::ThematicEvent ? "chest_6_ui" : "chest_1_ui";
}

// The event points that the quest's chest would hold now.
std::string QuestPictures::EventScoreOf(const definitions::Quest& quest) const {
    const auto* chest = dynamic_cast<const ChestReward*>(quest.reward.get());
    if (!chest || _levels.LevelType() != LevelType::ThematicEvent) {
        return "";
    }
    for (const Reward& reward : chests::GetRewards(*chest, {_game, _definitions, _random})) {
        if (const auto* score = dynamic_cast<const ThematicEventScoreReward*>(reward.get())) {
            return score->Amount().ToText();
        }
    }
    return "";
}

}  // namespace quests

template<>
Type Describe<quests::QuestPictures>() {
    return Class<quests::QuestPictures>("Quests.QuestPictures")
        .Needs<shell::IAssetProvider, world::GameWorld, shell::DefinitionsHolder, economy::LevelsService,
               scene::BuildingResourceController, IRandom>();
}
