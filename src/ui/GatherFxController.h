#pragma once

#include "engine/core/Turns.h"
#include "shell/UIWindowContainer.h"
#include "ui/CurrencyView.h"

#include <vector>

class Loop;
class Sounds;
class Views;
struct Scene;

namespace definitions {
enum class Counter;
}

namespace ui {

// Lets coins, gems or pies fly from where they were earned into their counter. The player has them already.
// While a window asks for his attention nothing begins to fly, and what flies vanishes.
class GatherFxController final : public ITick {
public:
    GatherFxController(const shell::UIWindowContainer& windows, Scene& scene, Views& views, const Loop& loop,
                       Sounds& sounds)
        : _windows(windows), _scene(scene), _views(views), _loop(loop), _sounds(sounds) {}

    // The class of the counters, or a reward's look, says what flies. It goes to the first one in sight;
    // without one nothing does.
    template<class TCurrencyView>
    void PlayCurrencyGatherFx(Vec2 worldPosition, int objectCount) {
        Play(FirstInSight<TCurrencyView>(), FromWorld(worldPosition), objectCount);
    }
    template<class TCurrencyView>
    void PlayCurrencyGatherFx(const Object& fromCenter, int objectCount,  // of the interface
                              double earlier = 0) {                       // see CurrencyView::AwaitPieces
        Play(FirstInSight<TCurrencyView>(), FromUi(fromCenter.WorldPosition()), objectCount, false, earlier);
    }
    void PlayCurrencyGatherFx(definitions::Counter counter, const Object& fromCenter, int objectCount) {
        Play(FirstInSight(counter), FromUi(fromCenter.WorldPosition()), objectCount);
    }
    // From something in an open window that shows the counters, too: it goes on flying over it.
    template<class TCurrencyView>
    void PlayInWindow(const Object& fromCenter, int objectCount) {
        Play(FirstInSight<TCurrencyView>(), FromUi(fromCenter.WorldPosition()), objectCount, true);
    }
    void PlayInWindow(definitions::Counter counter, const Object& fromCenter, int objectCount) {
        Play(FirstInSight(counter), FromUi(fromCenter.WorldPosition()), objectCount, true);
    }

    bool IsModalWindowOpen() const;

    void OnTick(float seconds) override;

private:
    template<class TCurrencyView>
    CurrencyView* FirstInSight() const {
        for (CurrencyView* counter : _windows.GetWindows<TCurrencyView>()) {
            if (counter->Owner().ActiveInHierarchy()) {
                return counter;
            }
        }
        return nullptr;
    }
    CurrencyView* FirstInSight(definitions::Counter counter) const;
    Vec2 FromWorld(Vec2 place) const;
    Vec2 FromUi(Vec2 place) const;
    void Play(CurrencyView* counter, Vec2 start, int objectCount, bool isInWindow = false,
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
    std::vector<Flight> _flights;  // that a window would end
};

}  // namespace ui
