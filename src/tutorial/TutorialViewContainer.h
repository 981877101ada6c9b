#pragma once

#include "definitions/TutorialActions.h"

#include <string_view>
#include <typeinfo>

class Button;
class Object;

namespace shell {
class UIWindowContainer;
}

namespace towns {
class IBonusLevels;
}

namespace tutorial {

// Finds the buttons at which the tutorial points.
class TutorialViewContainer {
public:
    TutorialViewContainer(const shell::UIWindowContainer& windows, const towns::IBonusLevels& bonusLevels)
        : _windows(windows), _bonusLevels(bonusLevels) {}

    // A hidden button only if there is no other; null when there is none at all.
    Button* GetButton(definitions::TutorialButton id, int levelId = 0) const;

private:
    const Object* Find(const std::type_info& windowClass, std::string_view object) const;
    Button* CompletedQuest() const;

    const shell::UIWindowContainer& _windows;
    const towns::IBonusLevels& _bonusLevels;
};

// The same for the buttons below an object.
Button* FindButton(const Object& object);

}  // namespace tutorial
