#include "tutorial/TutorialViewContainer.h"

#include "engine/core/Needs.h"
#include "engine/stage/Button.h"
#include "engine/stage/Object.h"
#include "shell/UIWindowContainer.h"

namespace tutorial {

namespace {

using definitions::TutorialButton;

struct Place {
    TutorialButton id;
    std::string_view window;  // its class
    std::string_view object;
};
constexpr Place places[] = {
    {TutorialButton::Quest, "QuestPanelView", "quest1/completedBtn"},
    {TutorialButton::QuestView2, "QuestPanelView", "quest2/completedBtn"},
    {TutorialButton::QuestView3, "QuestPanelView", "quest3/completedBtn"},
    {TutorialButton::NextTownSmallIconButtonOnQuest, "QuestPanelView", "nextTownButton"},
};

}  // namespace

Button* TutorialViewContainer::GetButton(TutorialButton id) const {
    for (const Place& place : places) {
        if (place.id != id) {
            continue;
        }
        for (const shell::UIWindow* window : _windows.AllWindows()) {
            const Object* object = ShortNameOf(typeid(*window)) == place.window
                                       ? window->Owner().FindObject(place.object)
                                       : nullptr;
            if (object) {
                return FindButton(*object);
            }
        }
    }
    return nullptr;
}

Button* FindButton(const Object& object) {
    Button* seen = object.FindInChildren<Button>();
    return seen ? seen : object.FindInChildren<Button>(Object::Inactive::Include);
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TutorialViewContainer>() {
    return Class<tutorial::TutorialViewContainer>("Tutorial.TutorialViewContainer")
        .Needs<shell::UIWindowContainer>();
}
