#pragma once

#include <memory>
#include <string>
#include <vector>

class Fields;

namespace definitions {

// What starts a step of the tutorial, and what happens in it.
struct ITutorialTriggerNode {
    using KnownAs = ITutorialTriggerNode;

    virtual ~ITutorialTriggerNode() = default;
};
struct ITutorialActionNode {
    using KnownAs = ITutorialActionNode;

    virtual ~ITutorialActionNode() = default;
};

struct TutorialStepNode {
    void Visit(Fields& f);

    int id = 0;             // above 0 and unique in all chapters
    int level = 0;          // to which it belongs; 0: to none
    bool tutorial = false;  // one of the steps after which a player is no beginner any more
    std::shared_ptr<const ITutorialTriggerNode> enter;
    std::vector<std::shared_ptr<const ITutorialActionNode>> actions;
};

struct TutorialChapter {
    void Visit(Fields& f);

    std::string name;
    std::vector<TutorialStepNode> steps;
};

}  // namespace definitions
