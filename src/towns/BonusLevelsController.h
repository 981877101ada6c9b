#pragma once

#include "engine/core/Needs.h"
#include "engine/entity/Entity.h"
#include "towns/IBonusLevels.h"
#include "world/ILevelStart.h"

#include <vector>

namespace definitions {
struct LevelModel;
}

namespace economy {
class LevelsService;
}

namespace persistence {
class SerializationService;
}

namespace world {
class GameWorld;
}

namespace towns {

class BonusLevelsMediator;
class CampaignService;

// The towns beside the campaign. At most one is active, from its start until it is completed, wherever the
// player is meanwhile. Each has an entity that keeps its state.
class BonusLevelsController final : public IBonusLevels, public world::ILevelStart {
public:
    using Level = definitions::LevelModel;

    BonusLevelsController(const economy::LevelsService& levels, const CampaignService& campaign,
                          world::GameWorld& game, const persistence::SerializationService& saves,
                          Later<BonusLevelsMediator> cards)
        : _levels(levels), _campaign(campaign), _game(game), _saves(saves), _cards(cards) {}

    void BeforeSystems() override;

    const std::vector<const Level*>& BonusLevels() const { return _bonusLevels; }  // sorted by id
    const Level& GetLevel(int levelId) const;                                      // throws if there is none
    const Level* BonusLevel() const { return _bonusLevel; }                        // the active one, or null

    bool IsBonusLevelActive() const override;
    int ActiveLevelId() const override;

    bool IsLevelAvailable(int levelId) const;  // ignores the wait before it can be played again
    bool IsFirstTimePlayed(int levelId) const;
    std::vector<int> QuestsOverIn(int levelId) const;  // since it was last begun
    void MakeLevelCompleted() override;

    Entity GetAttempt(int levelId) const;
    Button* StartButton(int levelId) const override;

private:
    const Level* Find(int levelId) const;
    bool MeetsRequirements(const Level& level) const;
    bool IsPassed(int levelId) const;

    const economy::LevelsService& _levels;
    const CampaignService& _campaign;
    world::GameWorld& _game;
    const persistence::SerializationService& _saves;
    Later<BonusLevelsMediator> _cards;
    std::vector<const Level*> _bonusLevels;
    const Level* _bonusLevel = nullptr;
};

}  // namespace towns
