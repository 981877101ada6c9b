#include "tutorial/TutorialView.h"

#include "engine/motion/Animator.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Label.h"
#include "tutorial/LockScreenView.h"

#include <algorithm>

namespace tutorial {

void TutorialBubbleView::Visit(Fields& f) {
    SpeechBubble::Visit(f);
    f("npcNamePlateRightGo", _npcNamePlateRightGo)("npcNamePlateLeftGo", _npcNamePlateLeftGo);
    f("tailRight", _tailRight)("tailLeft", _tailLeft);
    f("npcNameRightLcl", _npcNameRightLcl)("npcNameLeftLcl", _npcNameLeftLcl);
}

void TutorialBubbleView::SetNpcNameTerm(std::string_view term, bool isLeftSide) {
    _tailLeft->SetActive(isLeftSide);
    _tailRight->SetActive(!isLeftSide);
    const bool isLeft = isLeftSide && !term.empty();
    _npcNamePlateLeftGo->SetActive(isLeft);
    _npcNamePlateRightGo->SetActive(!isLeft && !term.empty());
    (isLeft ? _npcNameLeftLcl : _npcNameRightLcl)->SetTerm(term);
}

void TutorialBubbleSmallView::Visit(Fields& f) {
    SpeechBubble::Visit(f);
    f("xOffset", _xOffset)("yOffset", _yOffset);
}

void TutorialBubbleSmallView::Place(Vec2 part) {
    const Vec2 screen = Owner().Parent()->Bounds().Size();
    const Vec2 least = Owner().place.size / 2 + Vec2{_xOffset, _yOffset};
    const auto within = [](float at, float least, float size) {
        return std::clamp(at * size, least, std::max(least, size - least));
    };
    MoveTo({within(part.x, least.x, screen.x), within(part.y, least.y, screen.y)});
}

void TutorialView::Visit(Fields& f) {
    f("shade", _shade)("dark", _dark)("bright", _bright)("rim", _rim);
    f("npcRootTrf", _npcRootTrf)("bubbleView", _bubbleView);
    f("bubbleSmallView", _bubbleSmallView);
}

void TutorialView::ShowShade(bool isDark, const Object* bright) {
    _target = bright;
    _shade->SetActive(isDark);
    LateUpdate(0);
}

void TutorialView::LateUpdate(float) {
    const bool hasTarget{_target};
    _dark->SetActive(!hasTarget);
    _bright->SetActive(hasTarget);
    if (_target) {
        PlaceAround(*_target, *_bright, _rim, nullptr);
    }
}

void TutorialView::Disabled() {
    for (SpeechBubble* bubble : {static_cast<SpeechBubble*>(_bubbleView.Get()),
                                 static_cast<SpeechBubble*>(_bubbleSmallView.Get())}) {
        if (bubble) {  // else the whole view is being destroyed
            bubble->HideBubble();
        }
    }
}

// The screen may not have been laid out while the figure was away.
void StandAt(Object& figure, float x) {
    constexpr float halfWidth = 176;  // of a figure
    const auto missing = [](float part) { return std::max(0.f, halfWidth - designSize.x * part); };
    figure.place.lower.x = figure.place.upper.x = x;
    figure.place.position.x = missing(x) - missing(1 - x);
}

void TutorialWomanView::Visit(Fields& f) { f("skeletonAnimation", _skeletonAnimation); }

void TutorialWomanView::ShowWoman(float x) {
    StandAt(Owner(), x);
    Owner().SetActive(true);
}

void TutorialWomanView::PlayAnimation(definitions::WomanAnimation animation) {
    _skeletonAnimation->PlayClip(animation == definitions::WomanAnimation::ClapToIdle ? "clap" : "hi");
}

}  // namespace tutorial

using namespace tutorial;

template<>
Type Describe<TutorialBubbleView>() {
    return Class<TutorialBubbleView>("Tutorial.TutorialBubbleView");
}
template<>
Type Describe<TutorialBubbleSmallView>() {
    return Class<TutorialBubbleSmallView>("Tutorial.TutorialBubbleSmallView");
}
template<>
Type Describe<TutorialView>() {
    return Class<TutorialView>("Tutorial.TutorialView");
}
template<>
Type Describe<TutorialWomanView>() {
    return Class<TutorialWomanView>("Tutorial.TutorialWomanView");
}
