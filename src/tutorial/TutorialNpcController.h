#pragma once

#include "definitions/TutorialActions.h"
#include "engine/motion/Animator.h"
#include "engine/stage/ViewFiller.h"
#include "tutorial/TutorialView.h"

namespace tutorial {

// One of the figures that guide the player through the tutorial. It stands at the lower edge of the screen.
class NpcView final : public Component {
public:
    void Visit(Fields& f);
    definitions::NpcType NpcType() const { return _npcType; }

    void Show(float x, bool isMirrored);  // as a fraction of the screen's width; never half outside
    void Hide();
    void PlayAnimation(definitions::NpcAnimationType type);
    void SetTalking(bool isTalking);

private:
    definitions::NpcType _npcType{};
    Ref<Animator> _skeletonGraphic;
};

// Shows and hides the figures. One that has no view is logged and left out.
class TutorialNpcController {
public:
    explicit TutorialNpcController(TutorialView& view) : _tutorialView(view) {}

    // A figure that enters greets the player.
    void Show(definitions::NpcType npcType, float x, bool isMirrored, bool isExclusive);
    void Hide(definitions::NpcType npcType);
    void HideAll();
    void PlayAnimation(definitions::NpcType npcType, definitions::NpcAnimationType animationType);

    NpcView* Find(definitions::NpcType npcType) const;

private:
    Ref<TutorialView> _tutorialView;
};

}  // namespace tutorial
