#pragma once

#include "definitions/TutorialActions.h"
#include "engine/core/Promise.h"
#include "engine/stage/Ref.h"

class Button;
class Clock;
class Object;
struct Cameras;

namespace world {
class GameWorld;
}

namespace tutorial {

class LockScreenView;
class TutorialArrowView;
class TutorialViewContainer;

// Shows the player where to tap, and waits for the taps.
class TapGuide {
public:
    TapGuide(Lifetime& life, LockScreenView& lockScreen, TutorialArrowView& arrow,
             const TutorialViewContainer& buttons, world::GameWorld& game, const Cameras& cameras,
             Clock& clock);
    Lifetime& life;

    Button* Find(definitions::TutorialButton id, int levelId = 0) const;  // null when there is none
    Button* Find(int buildingNumber, definitions::BuildingButtonEnum button) const;  // or throws

    void Point(Button& target, definitions::TutorialArrowDirection direction, bool isInValley = false,
               bool ignoreUISorting = false);
    const Object* PointsAt() const;  // of the interface; null when there is nothing
    void HideArrow();

    // Wait follows the button when another object takes its place. It is also done when the button is gone
    // and doesn't come back.
    struct Taps {
        Callback<Button*()> find;
        bool isInValley = false;
        int count = 1;
        bool showArrow = false;
        definitions::TutorialArrowDirection direction{};
        bool isOverAll = false;  // the arrow, instead of in the button's window
        bool lockScreen = true;
        bool unlockScreenAfter = true;
        float patience = 5;  // seconds without the button, or if nothing is locked, with a grey one
    };
    Promise<> Wait(Lifetime& step, Taps taps);
    // For a hand that leaves the player free to do something else. It soon goes when there is nothing to tap.
    static Taps Hint(Callback<Button*()> find);

private:
    class Watch;

    Ref<LockScreenView> _lockScreen;
    Ref<TutorialArrowView> _arrow;
    const TutorialViewContainer& _buttons;
    world::GameWorld& _game;
    const Cameras& _cameras;
    Clock& _clock;
};

}  // namespace tutorial
