#pragma once

#include "definitions/TutorialActions.h"
#include "engine/core/Phase.h"
#include "engine/entity/Entity.h"
#include "tutorial/IHints.h"

class Button;
class Group;

namespace economy {
class LevelsService;
}

namespace quests {
class IQuestHints;
}

namespace ui {
class CameraMove;
class IScreens;
}  // namespace ui

namespace world {
class GameWorld;
}

namespace tutorial {

class RankHint;
class TapGuide;
class TutorialController;

// Points at what an idle player in the first towns could do next. After how long: states/IdleHints.
class GameHelperController final : public IHints {
public:
    GameHelperController(Lifetime& life, TutorialController& tutorial, const economy::LevelsService& levels,
                         ui::CameraMove& camera, TapGuide& guide, RankHint& rank, world::GameWorld& game,
                         quests::IQuestHints& questHints, ui::IScreens& screens);
    Lifetime& life;

    Promise<bool> ShowGameHint(bool mayMoveView) override;
    void ShowQuestHint() override;

private:
    Promise<bool> PointAtQuest(Lifetime& hint);
    Button* FindInView(int buildingNumber, definitions::BuildingButtonEnum button) const;
    Promise<bool> PointAtBuilding(Lifetime& hint, int buildingNumber, bool mayMoveView);
    Promise<bool> PointAtPrice(Lifetime& hint, int buildingNumber);
    std::optional<int> BuildingToCollect() const;
    std::optional<int> BuildingToBuy() const;
    bool CanBuy(Entity building) const;
    void EndHints();

    TutorialController& _tutorial;
    const economy::LevelsService& _levels;
    ui::CameraMove& _camera;
    TapGuide& _guide;
    RankHint& _rank;
    quests::IQuestHints& _questHints;

    const Group& _buildings;
    const Group& _farms;
    const Group& _barns;
    const Group& _trains;
    const Group& _readyFarms;
    const Group& _readyBarns;
    const Group& _readyTrains;
    Phase _hint;
    Phase _questHint;
};

}  // namespace tutorial
