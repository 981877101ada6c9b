#pragma once

#include "definitions/Tutorial.h"

// The moments at which steps of the tutorial begin.
namespace definitions {

enum class GameStatesEnum { Core, AvailableNextCity };
std::span<const EnumName> NamesOf(GameStatesEnum);

enum class LevelReadyPreset { Start, End };
std::span<const EnumName> NamesOf(LevelReadyPreset);

struct GameStartNode : ITutorialTriggerNode {};

struct CurrentLevelNode : ITutorialTriggerNode {
    void Visit(Fields& f);
    int levelId = 0;
};

// The player is on this screen, and has read all notices.
struct GameStateActiveNode : ITutorialTriggerNode {
    void Visit(Fields& f);
    GameStatesEnum targetState{};
};

// The player sees the farm of that level with nothing in front of it; for End, the next city must be open.
struct LevelReadyNode : ITutorialTriggerNode {
    void Visit(Fields& f);
    int id = 0;
    LevelReadyPreset readyPreset{};
};

struct QuestCompletedNode : ITutorialTriggerNode {
    void Visit(Fields& f);
    int id = 0;
};

struct StepCompletedNode : ITutorialTriggerNode {
    void Visit(Fields& f);
    int id = 0;
};

// A goal is reached, even if no quest asks for it.
struct QuestTutorialTriggerNode : ITutorialTriggerNode {
    void Visit(Fields& f);
    std::shared_ptr<const IQuestTrigger> trigger;
};

struct AllNode : ITutorialTriggerNode {  // each has happened, in any order
    void Visit(Fields& f);
    std::vector<TutorialTrigger> conditions;
};
struct AnyOfNode : ITutorialTriggerNode {
    void Visit(Fields& f);
    std::vector<TutorialTrigger> conditions;
};
struct SequenceNode : ITutorialTriggerNode {  // each after the one before it
    void Visit(Fields& f);
    std::vector<TutorialTrigger> conditions;
};

}  // namespace definitions
