#include "definitions/Levels.h"
#include "economy/INotices.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "engine/entity/System.h"
#include "towns/BonusLevelsController.h"
#include "towns/CampaignService.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Queries.h"

#include <algorithm>

namespace towns {

using namespace world;
using definitions::LevelModel;

// Creates the attempts that are missing from the player's save.
class BonusLevelsInitializeSystem final : public System {
public:
    BonusLevelsInitializeSystem(GameWorld& game, const BonusLevelsController& levels)
        : _game(game), _levels(levels) {}

    void Initialise() override {
        for (const LevelModel* level : _levels.BonusLevels()) {
            if (!_levels.GetAttempt(level->id).Alive()) {
                const Entity attempt = _game.Create();
                attempt.Add<BonusLvlAttempt>(level->id);
                attempt.Set<New>(true);
            }
        }
    }

private:
    GameWorld& _game;
    const BonusLevelsController& _levels;
};

// Unlocks the list of side towns once the earliest city that any of them requires is finished.
class BonusLevelsUnlockStateSystem final : public System {
public:
    BonusLevelsUnlockStateSystem(GameWorld& game, const BonusLevelsController& levels,
                                 const CampaignService& campaign)
        : _game(game), _levels(levels), _campaign(campaign) {}

    void Initialise() override {
        if (_levels.BonusLevels().empty()) {
            _game.Replace<BonusLevelsUnlockLevelIndex>(neverUnlocked);
            return;
        }
        const int index = UnlockIndex();
        _game.Replace<BonusLevelsUnlockLevelIndex>(index);
        _game.Set<BonusLevelsUnlocked>(_campaign.CampaignLevelIndex() >= index);
    }

private:
    int UnlockIndex() const {
        int first = 0;
        for (const LevelModel* level : _levels.BonusLevels()) {
            for (const int id : level->requiredLevels) {
                first = id > 0 && (first == 0 || id < first) ? id : first;
            }
        }
        const auto& cities = _campaign.CampaignLevels();
        const auto city = std::ranges::find(cities, first, &LevelModel::id);
        return city == cities.end() ? 0 : static_cast<int>(city - cities.begin()) + 1;
    }

    GameWorld& _game;
    const BonusLevelsController& _levels;
    const CampaignService& _campaign;
};

// Marks the side towns that are open.
class BonusLevelsUpdateSystem final : public ReactiveSystem {
public:
    BonusLevelsUpdateSystem(GameWorld& game, const BonusLevelsController& levels)
        : _attempts(game.Select<BonusLvlAttempt>()), _levels(levels) {
        changes.Watch(game.Select(All<BonusLvlAttempt>().None<GlobalTimer>()), On::Both);
        changes.Watch(game.Select<BonusLevelsUnlocked>(), On::Both);
        changes.Watch(game.Select<BonusLevelTimeout>(), On::Both);
    }

    void Initialise() override { Refresh(); }

private:
    void React(std::span<const Entity>) override { Refresh(); }

    void Refresh() {
        for (Entity attempt : _attempts) {
            attempt.Set<Opened>(_levels.IsLevelAvailable(attempt.Get<BonusLvlAttempt>().levelId));
        }
    }

    Group& _attempts;
    const BonusLevelsController& _levels;
};

// Tells the player that the side towns are open, again at each start of a level until the notice was seen.
class BonusLevelAvailableNotifySystem final : public ReactiveSystem {
public:
    BonusLevelAvailableNotifySystem(GameWorld& game, economy::INotices& notices, const Localisation& texts)
        : _game(game), _notices(notices), _texts(texts) {
        changes.Watch(game.Select<BonusLevelsUnlocked>());
    }

    void Initialise() override { Check(); }

private:
    void React(std::span<const Entity>) override { Check(); }

    void Check() {
        if (!_game.Has<BonusLevelsUnlocked>() ||
            GetNotifyState<BonusLevelsNotifyState>(_game) != NotifyShowState::None) {
            return;
        }
        _game.Replace<BonusLevelsNotifyState>(NotifyShowState::Planned);
        _notices.AddToQueue(economy::CustomNoticeModel{
            "iconBonusLevelNotify",
            _texts.Translate(economy::CustomNoticeModel::defaultTitle),
            _texts.Translate("Notice/BonusLevelsOpened"),
            "",
            [this] { _game.Replace<BonusLevelsNotifyState>(NotifyShowState::Shown); },
        });
    }

    GameWorld& _game;
    economy::INotices& _notices;
    const Localisation& _texts;
};

}  // namespace towns

using namespace towns;

template<>
Type Describe<BonusLevelsInitializeSystem>() {
    return Class<BonusLevelsInitializeSystem>("Towns.BonusLevelsInitializeSystem")
        .Needs<GameWorld, BonusLevelsController>();
}
template<>
Type Describe<BonusLevelsUnlockStateSystem>() {
    return Class<BonusLevelsUnlockStateSystem>("Towns.BonusLevelsUnlockStateSystem")
        .Needs<GameWorld, BonusLevelsController, CampaignService>();
}
template<>
Type Describe<BonusLevelsUpdateSystem>() {
    return Class<BonusLevelsUpdateSystem>("Towns.BonusLevelsUpdateSystem")
        .Needs<GameWorld, BonusLevelsController>();
}
template<>
Type Describe<BonusLevelAvailableNotifySystem>() {
    return Class<BonusLevelAvailableNotifySystem>("Towns.BonusLevelAvailableNotifySystem")
        .Needs<GameWorld, economy::INotices, Localisation>();
}
