#pragma once

#include "engine/core/Turns.h"
#include "engine/stage/Object.h"
#include "shell/UIWindowContainer.h"

#include <vector>

class Loop;
class Sounds;
class Views;
struct Scene;

namespace definitions {
enum class Counter;
}

namespace ui {

class CurrencyView;

// Lets coins, gems or pies fly from where they were earned into their counter, and cards to the managers'
// button. The player already has them.
// While a window asks for attention nothing begins to fly, and whatever is flying vanishes.
class GatherFxController final : public ITick {
public:
    GatherFxController(const shell::UIWindowContainer& windows, Scene& scene, Views& views, const Loop& loop,
                       Sounds& sounds)
        : _windows(windows), _scene(scene), _views(views), _loop(loop), _sounds(sounds) {}

    // To the first counter of this kind that is in sight, or to the button; without one nothing flies.
    void PlayCurrencyGatherFx(definitions::Counter counter, Vec2 worldPosition, int objectCount) {
        Play(counter, FromWorld(worldPosition), objectCount);
    }
    // From something in the interface. For `earlier` see CurrencyView::AwaitPieces.
    void PlayCurrencyGatherFx(definitions::Counter counter, const Object& fromCenter, int objectCount,
                              double earlier = 0) {
        Play(counter, FromUi(fromCenter.WorldPosition()), objectCount, false, earlier);
    }
    // From something in an open window that also shows the counters: the pieces go on flying over it.
    void PlayInWindow(definitions::Counter counter, const Object& fromCenter, int objectCount) {
        Play(counter, FromUi(fromCenter.WorldPosition()), objectCount, true);
    }

    bool IsModalWindowOpen() const;

    void OnTick(float seconds) override;

private:
    template<class View>
    CurrencyView* FirstInSight() const;
    CurrencyView* FirstInSight(definitions::Counter counter) const;
    const Object* ManagersButton() const;  // null when it isn't in sight
    Vec2 FromWorld(Vec2 place) const;
    Vec2 FromUi(Vec2 place) const;
    void Play(definitions::Counter kind, Vec2 start, int objectCount, bool isInWindow = false,
              double earlier = 0);

    const shell::UIWindowContainer& _windows;
    Scene& _scene;
    Views& _views;
    const Loop& _loop;
    Sounds& _sounds;
    struct Flight {
        Ref<Object> fx;
        Ref<CurrencyView> counter;
    };
    std::vector<Flight> _flights;  // those that end when a window opens
};

}  // namespace ui
