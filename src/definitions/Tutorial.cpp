#include "definitions/Tutorial.h"

#include "engine/core/Fields.h"

using namespace definitions;

void TutorialStepNode::Visit(Fields& f) {
    f("id", id)("level", level)("_tutorial", tutorial)("enter", enter)("actions", actions);
}

void TutorialChapter::Visit(Fields& f) { f("name", name)("steps", steps); }
