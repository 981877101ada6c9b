#pragma once

#include "engine/core/Promise.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

struct Cameras;

namespace definitions {
enum class TutorialArrowDirection;
}

namespace tutorial {

// Lets the hand point at a part of its target instead of the whole, and come from another side if it would
// otherwise cover something that has to be read.
class TutorialArrowRoot final : public Component {
public:
    void Visit(Fields& f) { f("arrowRoot", arrowRoot)("turn", turn); }

    OptionalRef<Object> arrowRoot;
    float turn = 0;  // in degrees; in the valley towards the road
};

// The hand that points at something and hops on it. It follows its target, and goes when that is gone.
class TutorialArrowView final : public Component {
public:
    struct Options {
        bool ignoreUISorting = false;     // above everything, else a window over the target covers it
        const Cameras* valley = nullptr;  // for a target there; null for the interface
    };

    void Visit(Fields& f);

    // Both are done when the hand has faded in or out.
    Promise<> Show(Object& target, definitions::TutorialArrowDirection direction, Options options);
    Promise<> Hide();

    // What the hand points at now; null when there is none.
    const Object* PartOfInterface() const { return _isShown && !_options.valley ? _target.Get() : nullptr; }

    void Leave(const Object& target);  // unless it points at something else by now

private:
    void Created() override { _home = Owner().Parent(); }
    void LateUpdate(float deltaTime) override;
    Object& LayerOf(const Object& target, Options options) const;
    void Follow(const Object& whole);
    void StayOnScreen(float mostWay);
    float WayInwards() const;

    Ref<Object> _image;
    Ref<Object> _home;
    Ref<Object> _target;
    definitions::TutorialArrowDirection _direction{};
    Options _options;
    bool _isShown = false;
    Tween _bounce;
};

}  // namespace tutorial
