#include "definitions/TutorialActions.h"

#include "definitions/TutorialTriggers.h"
#include "engine/core/Fields.h"

namespace definitions {

namespace {

constexpr EnumName npcTypeNames[] = {{"All", -1},           {"Jenny", 0},       {"TrainStationManager", 1},
                                     {"CowFarmManager", 2}, {"Ellis", 3},       {"Bill", 4},
                                     {"Coachman", 5},       {"JennyNeutral", 6}};
constexpr EnumName npcAnimationTypeNames[] = {{"None", -1}, {"Idle", 0}, {"Hi", 1}, {"Clap", 2}};
constexpr EnumName womanAnimationNames[] = {{"ClapToIdle", 0}, {"Hi1ToIdle", 1}};
constexpr EnumName tutorialArrowDirectionNames[] = {{"Top", 0}, {"Down", 1}, {"Left", 2}};
constexpr EnumName buildingButtonNames[] = {{"Build", 0}, {"Collect", 1}, {"Manager", 2}, {"Unlock", 3}};
constexpr EnumName tutorialButtonNames[] = {{"Quest", 0},
                                            {"GetQuestReward", 1},
                                            {"HireAutomationManager", 2},
                                            {"NextTownSmallIconButtonOnQuest", 3},
                                            {"GoNextTownOnWindow", 4},
                                            {"StartBonusLevel", 5},
                                            {"OpenBonusLevelsWindow", 6},
                                            {"ClickBonusLevelCard", 7},
                                            {"UpgradeManager", 8},
                                            {"CollectManagerCardReward", 9},
                                            {"RankButton", 10},
                                            {"QuestCompleted", 11},
                                            {"QuestView2", 12},
                                            {"QuestView3", 13}};

}  // namespace

std::span<const EnumName> NamesOf(NpcType) { return npcTypeNames; }
std::span<const EnumName> NamesOf(NpcAnimationType) { return npcAnimationTypeNames; }
std::span<const EnumName> NamesOf(WomanAnimation) { return womanAnimationNames; }
std::span<const EnumName> NamesOf(TutorialArrowDirection) { return tutorialArrowDirectionNames; }
std::span<const EnumName> NamesOf(BuildingButtonEnum) { return buildingButtonNames; }
std::span<const EnumName> NamesOf(TutorialButton) { return tutorialButtonNames; }

void AllowSerialization::Visit(Fields& f) { f("_allowGame", allowGame); }
void AnalyticsEvent::Visit(Fields& f) { f("_step", step); }
void AnyOfActions::Visit(Fields& f) { f("actions", actions); }
void ParallelActions::Visit(Fields& f) { f("actions", actions); }
void ChangeUIVisibility::Visit(Fields& f) {
    f("_viewAvailableShowType", viewAvailableShowType)("_allUi", allUi)("_isVisible", isVisible);
}
void ForceGameState::Visit(Fields& f) { f("_statesEnum", statesEnum); }
void GiveRewards::Visit(Fields& f) { f("rewards", rewards); }
void ManagerLevelCondition::Visit(Fields& f) {
    f("_levelThreshold", levelThreshold)("_resourceType", resourceType);
}
void SwitchToLevel::Visit(Fields& f) { f("_levelId", levelId); }
void Wait::Visit(Fields& f) { f("_delaySec", delaySec); }
void ShowText::Visit(Fields& f) { f("_tapToContinue", tapToContinue)("_x", x)("_y", y)("_terms", terms); }
void DisplayNpcMonologue::Visit(Fields& f) {
    f("_npcType", npcType)("_isLeft", isLeft)("_terms", terms)("_tapToContinue", tapToContinue)(
        "_tapToContinueDelay", tapToContinueDelay);
}
void ShowNpc::Visit(Fields& f) {
    f("_npcType", npcType)("_animationType", animationType)("_x", x)("_isMirrored", isMirrored)(
        "_isExclusive", isExclusive);
}
void HideNpc::Visit(Fields& f) { f("_npcType", npcType); }
void ShowGirl::Visit(Fields& f) { f("_animation", animation)("_x", x); }
void ShowUIArrow::Visit(Fields& f) {
    f("_tutorialButton", tutorialButton)("_direction", direction)("_questCompleted", questCompleted)(
        "_extraParam", extraParam)("_param", param)("_ignoreUISorting", ignoreUISorting);
}
void ClickOnButton::Visit(Fields& f) {
    f("_tutorialButton", tutorialButton)("_lockScreen", lockScreen)("_unlockAfter", unlockAfter);
    f("_extraParam", extraParam)("_param", param);
}
void ClickOnBuilding::Visit(Fields& f) {
    f("_buildingNumber", buildingNumber)("_button", button)("_countClicks", countClicks)(
        "_showArrow", showArrow)("_lockScreen", lockScreen)("_unlockScreenAfter", unlockScreenAfter);
}
void FocusOnBuilding::Visit(Fields& f) { f("_buildingNumber", buildingNumber); }
void LockScreen::Visit(Fields& f) { f("_lock", lock); }

}  // namespace definitions

using namespace definitions;

template<>
Type Describe<AllowSerialization>() {
    return Class<AllowSerialization>("Tutorial.AllowSerialization");
}
template<>
Type Describe<AnalyticsEvent>() {
    return Class<AnalyticsEvent>("Tutorial.AnalyticsEvent");
}
template<>
Type Describe<AnyOfActions>() {
    return Class<AnyOfActions>("Tutorial.AnyOfActions");
}
template<>
Type Describe<ParallelActions>() {
    return Class<ParallelActions>("Tutorial.ParallelActions");
}
template<>
Type Describe<ChangeUIVisibility>() {
    return Class<ChangeUIVisibility>("Tutorial.ChangeUIVisibility");
}
template<>
Type Describe<ForceGameState>() {
    return Class<ForceGameState>("Tutorial.ForceGameState");
}
template<>
Type Describe<GiveRewards>() {
    return Class<GiveRewards>("Tutorial.GiveRewards");
}
template<>
Type Describe<ManagerLevelCondition>() {
    return Class<ManagerLevelCondition>("Tutorial.ManagerLevelCondition");
}
template<>
Type Describe<PassTutorial>() {
    return Class<PassTutorial>("Tutorial.PassTutorial");
}
template<>
Type Describe<ShowNextQuest>() {
    return Class<ShowNextQuest>("Tutorial.ShowNextQuest");
}
template<>
Type Describe<SwitchToLevel>() {
    return Class<SwitchToLevel>("Tutorial.SwitchToLevel");
}
template<>
Type Describe<UnlockDailyBonus>() {
    return Class<UnlockDailyBonus>("Tutorial.UnlockDailyBonus");
}
template<>
Type Describe<UnlockQuest>() {
    return Class<UnlockQuest>("Tutorial.UnlockQuest");
}
template<>
Type Describe<UnlockStarterPack>() {
    return Class<UnlockStarterPack>("Tutorial.UnlockStarterPack");
}
template<>
Type Describe<Wait>() {
    return Class<Wait>("Tutorial.Wait");
}
template<>
Type Describe<WaitStartAnimation>() {
    return Class<WaitStartAnimation>("Tutorial.WaitStartAnimation");
}
template<>
Type Describe<ShowText>() {
    return Class<ShowText>("Tutorial.ShowText");
}
template<>
Type Describe<HideText>() {
    return Class<HideText>("Tutorial.HideText");
}
template<>
Type Describe<DisplayNpcMonologue>() {
    return Class<DisplayNpcMonologue>("Tutorial.DisplayNpcMonologue");
}
template<>
Type Describe<HideNpcMonologue>() {
    return Class<HideNpcMonologue>("Tutorial.HideNpcMonologue");
}
template<>
Type Describe<ShowNpc>() {
    return Class<ShowNpc>("Tutorial.ShowNpc");
}
template<>
Type Describe<HideNpc>() {
    return Class<HideNpc>("Tutorial.HideNpc");
}
template<>
Type Describe<ShowGirl>() {
    return Class<ShowGirl>("Tutorial.ShowGirl");
}
template<>
Type Describe<HideGirl>() {
    return Class<HideGirl>("Tutorial.HideGirl");
}
template<>
Type Describe<ShowUIArrow>() {
    return Class<ShowUIArrow>("Tutorial.ShowUIArrow");
}
template<>
Type Describe<HideUIArrow>() {
    return Class<HideUIArrow>("Tutorial.HideUIArrow");
}
template<>
Type Describe<ClickOnButton>() {
    return Class<ClickOnButton>("Tutorial.ClickOnButton");
}
template<>
Type Describe<ClickOnBuilding>() {
    return Class<ClickOnBuilding>("Tutorial.ClickOnBuilding");
}
template<>
Type Describe<FocusOnBuilding>() {
    return Class<FocusOnBuilding>("Tutorial.FocusOnBuilding");
}
template<>
Type Describe<LockScreen>() {
    return Class<LockScreen>("Tutorial.LockScreen");
}
