#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "engine/entity/Entity.h"
#include "engine/stage/Ref.h"
#include "shell/ViewContainer.h"
#include "towns/BonusLevelsViewsProvider.h"

#include <map>

class Button;
class Localisation;

namespace foundation {
class ObjectPool;
}

namespace towns {

class BonusLevelCardView;
class BonusLevelsView;

// Fills the list of bonus levels. Its cards are made when it first opens, and stay as long as the town.
class BonusLevelsMediator {
public:
    BonusLevelsMediator(Lifetime& scopeLife, shell::ViewContainer<BonusLevelsView> window,
                        const BonusLevelsController& levels, const BonusLevelsViewsProvider& views,
                        Later<states::GameStateMachine> screens, foundation::ObjectPool& pool,
                        const Localisation& texts);

    void Open();
    void Update();  // once a frame while the list is open
    void Close() { _open.End(); }

    Button* StartButton(int levelId) const;  // null until the card is made

    Lifetime& life;

private:
    struct BonusLevelCard {
        Ref<BonusLevelCardView> view;
        Entity attempt;
        const definitions::LevelModel* level = nullptr;
        std::vector<RewardItemViewModel> rewards;
    };

    std::vector<const definitions::LevelModel*> LevelsInOrder() const;
    BonusLevelCard& CardOf(const definitions::LevelModel& level);
    void FillRewards(BonusLevelCard& card) const;
    void FillStaticValues(BonusLevelCard& card);
    void FillDynamicValues(const BonusLevelCard& card) const;
    void Bind(BonusLevelCard& card);

    shell::ViewContainer<BonusLevelsView> _window;
    const BonusLevelsController& _levels;
    const BonusLevelsViewsProvider& _views;
    Later<states::GameStateMachine> _screens;
    foundation::ObjectPool& _pool;
    const Localisation& _texts;
    Phase _open;
    std::map<int, BonusLevelCard> _cards;  // by the id of the level
};

}  // namespace towns
