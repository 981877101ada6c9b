#pragma once

#include "definitions/Buildings.h"
#include "definitions/Quests.h"

#include <memory>
#include <string>
#include <vector>

class Fields;

namespace definitions {

// What starts a step of the tutorial, and what happens in it. How triggers watch and actions act is defined
// in tutorial/, which knows the game.
struct ITutorialTriggerNode {
    using KnownAs = ITutorialTriggerNode;

    virtual ~ITutorialTriggerNode() = default;
};
using TutorialTrigger = std::shared_ptr<const ITutorialTriggerNode>;

struct ITutorialActionNode {
    using KnownAs = ITutorialActionNode;

    virtual ~ITutorialActionNode() = default;
};
using TutorialActions = std::vector<std::shared_ptr<const ITutorialActionNode>>;

struct TutorialStepNode {
    void Visit(Fields& f);

    int id = 0;             // above 0 and unique in all chapters
    int level = 0;          // the level it belongs to; 0: none
    bool tutorial = false;  // one of the steps that make up the beginners' tutorial
    TutorialTrigger enter;
    TutorialActions actions;
};

struct TutorialChapter {
    void Visit(Fields& f);

    std::string name;
    std::vector<TutorialStepNode> steps;
};

}  // namespace definitions
