#pragma once

#include "definitions/TutorialActions.h"

#include <string_view>

class Button;
class Object;

namespace shell {
class UIWindowContainer;
}

namespace tutorial {

// Finds the buttons at which the tutorial points.
class TutorialViewContainer {
public:
    explicit TutorialViewContainer(const shell::UIWindowContainer& windows) : _windows(windows) {}

    // One that can't be seen, if there is no other; null when there is none at all.
    Button* GetButton(definitions::TutorialButton id) const;

private:
    const Object* Find(std::string_view windowClass, std::string_view object) const;
    Button* CompletedQuest() const;

    const shell::UIWindowContainer& _windows;
};

// The same below an object.
Button* FindButton(const Object& object);

}  // namespace tutorial
