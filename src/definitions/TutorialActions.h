#pragma once

#include "definitions/Tutorial.h"
#include "definitions/ViewAvailableShowType.h"

// Everything that hints and steps of the tutorial can do.
namespace definitions {

enum class GameStatesEnum;

enum class NpcType {
    All = -1,
    Jenny,
    TrainStationManager,
    CowFarmManager,
    Ellis,
    Bill,
    Coachman,
    JennyNeutral
};
std::span<const EnumName> NamesOf(NpcType);

enum class NpcAnimationType { None = -1, Idle, Hi, Clap };
std::span<const EnumName> NamesOf(NpcAnimationType);

enum class WomanAnimation { ClapToIdle, Hi1ToIdle };
std::span<const EnumName> NamesOf(WomanAnimation);

enum class TutorialArrowDirection { Top, Down, Left };  // on which side of its target it is
std::span<const EnumName> NamesOf(TutorialArrowDirection);

enum class BuildingButtonEnum { Build, Collect, Manager, Unlock };
std::span<const EnumName> NamesOf(BuildingButtonEnum);

enum class TutorialButton {
    Quest,
    GetQuestReward,
    HireAutomationManager,
    NextTownSmallIconButtonOnQuest,
    GoNextTownOnWindow,
    StartBonusLevel,
    OpenBonusLevelsWindow,
    ClickBonusLevelCard,
    UpgradeManager,
    CollectManagerCardReward,
    RankButton,
    QuestCompleted,
    QuestView2,
    QuestView3
};
std::span<const EnumName> NamesOf(TutorialButton);

// Whether the game is saved from here on. A player who leaves before that starts the tutorial over.
struct AllowSerialization : ITutorialActionNode {
    void Visit(Fields& f);
    bool allowGame = false;
};

struct AnalyticsEvent : ITutorialActionNode {
    void Visit(Fields& f);
    int step = 0;
};

struct AnyOfActions : ITutorialActionNode {  // done when the first of them is
    void Visit(Fields& f);
    TutorialActions actions;
};
struct ParallelActions : ITutorialActionNode {  // done when the last of them is
    void Visit(Fields& f);
    TutorialActions actions;
};

// Shows a part of the main screen, such as the quests or the bar with the shop, or hides it.
struct ChangeUIVisibility : ITutorialActionNode {
    void Visit(Fields& f);
    ViewAvailableShowType viewAvailableShowType{};
    bool allUi = false;
    bool isVisible = true;
};

struct ForceGameState : ITutorialActionNode {
    void Visit(Fields& f);
    GameStatesEnum statesEnum{};
};

struct GiveRewards : ITutorialActionNode {
    void Visit(Fields& f);
    RewardList rewards;
};

// The step ends here if that manager is above this level.
struct ManagerLevelCondition : ITutorialActionNode {
    void Visit(Fields& f);
    int levelThreshold = 0;
    BuildingResourceType resourceType{};
};

struct PassTutorial : ITutorialActionNode {};
struct ShowNextQuest : ITutorialActionNode {};

// The player leaves the town once this step and all that are waiting after it have ended.
struct SwitchToLevel : ITutorialActionNode {
    void Visit(Fields& f);
    int levelId = 0;
};

struct UnlockDailyBonus : ITutorialActionNode {};
struct UnlockQuest : ITutorialActionNode {};
struct UnlockStarterPack : ITutorialActionNode {};

struct Wait : ITutorialActionNode {
    void Visit(Fields& f);
    float delaySec = 0;  // how long it waits
};
struct WaitStartAnimation : ITutorialActionNode {};

struct ShowText : ITutorialActionNode {  // in the small bubble
    void Visit(Fields& f);
    bool tapToContinue = false;
    float x = .5f;  // as a fraction of the screen, from its lower left corner
    float y = .5f;
    std::vector<std::string> terms;
};
struct HideText : ITutorialActionNode {};

// Lets a character speak.
struct DisplayNpcMonologue : ITutorialActionNode {
    void Visit(Fields& f);
    NpcType npcType{};
    bool isLeft = false;
    std::vector<std::string> terms;
    bool tapToContinue = false;
    bool tapToContinueDelay = false;
};
struct HideNpcMonologue : ITutorialActionNode {};

struct ShowNpc : ITutorialActionNode {
    void Visit(Fields& f);
    NpcType npcType{};
    NpcAnimationType animationType{};
    float x = .5f;
    bool isMirrored = false;
    bool isExclusive = false;
};
struct HideNpc : ITutorialActionNode {
    void Visit(Fields& f);
    NpcType npcType = NpcType::All;
};

struct ShowGirl : ITutorialActionNode {
    void Visit(Fields& f);
    WomanAnimation animation{};
    float x = .5f;
};
struct HideGirl : ITutorialActionNode {};

struct ShowUIArrow : ITutorialActionNode {
    void Visit(Fields& f);
    TutorialButton tutorialButton{};
    TutorialArrowDirection direction{};
    bool questCompleted = false;
    bool extraParam = false;  // `param` counts
    int param = 0;            // a level
    bool ignoreUISorting = false;
};
struct HideUIArrow : ITutorialActionNode {};

// The player has to tap a button of a window or of the main screen.
struct ClickOnButton : ITutorialActionNode {
    void Visit(Fields& f);
    TutorialButton tutorialButton{};
    bool lockScreen = true;
    bool unlockAfter = true;
    bool extraParam = false;
    int param = 0;
};

// The player has to tap a button of a building, to which the hand may point.
struct ClickOnBuilding : ITutorialActionNode {
    void Visit(Fields& f);
    int buildingNumber = 0;
    BuildingButtonEnum button{};
    int countClicks = 1;
    bool showArrow = true;
    bool lockScreen = true;
    bool unlockScreenAfter = false;
};

// The camera goes to a building.
struct FocusOnBuilding : ITutorialActionNode {
    void Visit(Fields& f);
    int buildingNumber = 0;
};

// Blocks all taps and camera movements of the player, or allows them again.
struct LockScreen : ITutorialActionNode {
    void Visit(Fields& f);
    bool lock = false;
};

}  // namespace definitions
