#pragma once

#include "definitions/TutorialActions.h"
#include "shell/UIWindow.h"
#include "tutorial/SpeechBubble.h"

class Animator;

namespace tutorial {

// The large bubble of a figure, with its name above the text.
class TutorialBubbleView final : public SpeechBubble {
public:
    void Visit(Fields& f);
    void SetNpcNameTerm(std::string_view term, bool isLeftSide);  // "" for no name

private:
    Ref<Object> _npcNamePlateRightGo;
    Ref<Object> _npcNamePlateLeftGo;
    Ref<Object> _tailRight;
    Ref<Object> _tailLeft;
    Ref<Label> _npcNameRightLcl;
    Ref<Label> _npcNameLeftLcl;
};

// The small bubble, for what the player should do.
class TutorialBubbleSmallView final : public SpeechBubble {
public:
    void Visit(Fields& f);
    void Place(Vec2 part);  // of the screen, from its lower left corner; it keeps clear of the edges

private:
    float _xOffset = 0;
    float _yOffset = 0;
};

// All that the tutorial shows over the game: figures, bubbles, and the dark behind them.
class TutorialView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return _shade->ActiveSelf(); }

    void ShowShade(bool isDark, const Object* bright = nullptr);  // except for that part of the interface
    TutorialBubbleView& BubbleView() const { return *_bubbleView; }
    TutorialBubbleSmallView& BubbleSmallView() const { return *_bubbleSmallView; }
    Object& NpcRoot() const { return *_npcRootTrf; }

private:
    void LateUpdate(float deltaTime) override;
    void Disabled() override;  // the bubbles go with it, not before

    Ref<Object> _shade;
    Ref<Object> _dark;
    Ref<Object> _bright;
    Ref<const Object> _target;
    float _rim = 0;
    Ref<Object> _npcRootTrf;
    Ref<TutorialBubbleView> _bubbleView;
    Ref<TutorialBubbleSmallView> _bubbleSmallView;
};

// Puts a figure at a fraction of the screen's width, but never half outside.
void StandAt(Object& figure, float x);

// The girl who cheers now and then.
class TutorialWomanView final : public Component {
public:
    void Visit(Fields& f);
    void ShowWoman(float x);  // as a fraction of the screen's width
    void HideWoman() { Owner().SetActive(false); }
    void PlayAnimation(definitions::WomanAnimation animation);

private:
    Ref<Animator> _skeletonAnimation;
};

}  // namespace tutorial
