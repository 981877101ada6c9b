#include "definitions/TutorialTriggers.h"

#include "engine/core/Fields.h"

using namespace definitions;

namespace {

constexpr EnumName gameStatesNames[] = {{"Core", 0}, {"AvailableNextCity", 1}};
constexpr EnumName levelReadyPresetNames[] = {{"Start", 0}, {"End", 1}};

}  // namespace

std::span<const EnumName> definitions::NamesOf(GameStatesEnum) { return gameStatesNames; }
std::span<const EnumName> definitions::NamesOf(LevelReadyPreset) { return levelReadyPresetNames; }

void CurrentLevelNode::Visit(Fields& f) { f("_levelId", levelId); }
void GameStateActiveNode::Visit(Fields& f) { f("_targetState", targetState); }
void LevelReadyNode::Visit(Fields& f) { f("id", id)("_readyPreset", readyPreset); }
void QuestCompletedNode::Visit(Fields& f) { f("id", id); }
void StepCompletedNode::Visit(Fields& f) { f("id", id); }
void QuestTutorialTriggerNode::Visit(Fields& f) { f("trigger", trigger); }
void AllNode::Visit(Fields& f) { f("conditions", conditions); }
void AnyOfNode::Visit(Fields& f) { f("conditions", conditions); }
void SequenceNode::Visit(Fields& f) { f("conditions", conditions); }

template<>
Type Describe<GameStartNode>() {
    return Class<GameStartNode>("Tutorial.GameStartNode");
}
template<>
Type Describe<CurrentLevelNode>() {
    return Class<CurrentLevelNode>("Tutorial.CurrentLevelNode");
}
template<>
Type Describe<GameStateActiveNode>() {
    return Class<GameStateActiveNode>("Tutorial.GameStateActiveNode");
}
template<>
Type Describe<LevelReadyNode>() {
    return Class<LevelReadyNode>("Tutorial.LevelReadyNode");
}
template<>
Type Describe<QuestCompletedNode>() {
    return Class<QuestCompletedNode>("Tutorial.QuestCompletedNode");
}
template<>
Type Describe<StepCompletedNode>() {
    return Class<StepCompletedNode>("Tutorial.StepCompletedNode");
}
template<>
Type Describe<QuestTutorialTriggerNode>() {
    return Class<QuestTutorialTriggerNode>("Tutorial.QuestTutorialTriggerNode");
}
template<>
Type Describe<AllNode>() {
    return Class<AllNode>("Tutorial.AllNode");
}
template<>
Type Describe<AnyOfNode>() {
    return Class<AnyOfNode>("Tutorial.AnyOfNode");
}
template<>
Type Describe<SequenceNode>() {
    return Class<SequenceNode>("Tutorial.SequenceNode");
}
