#include "tutorial/TutorialNpcController.h"

#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/motion/Tween.h"
#include "tutorial/TutorialView.h"

namespace tutorial {

using definitions::NpcAnimationType;
using NpcKind = definitions::NpcType;

void NpcView::Visit(Fields& f) { f("npcType", _npcType)("skeletonGraphic", _skeletonGraphic); }

// The figure who explains something rises from below and waves.
void NpcView::Show(float x, bool isMirrored) {
    constexpr float rises = 90;
    Object& figure = Owner();
    figure.scale.x = isMirrored ? -1 : 1;
    StandAt(figure, x);
    if (!figure.ActiveSelf()) {
        figure.SetActive(true);
        const Vec2 place = figure.place.position;
        figure.place.position.y -= rises;
        Tween(MoveTo(figure, place, .3f, Ease::OutBack));
        PlayAnimation(NpcAnimationType::Hi);
    }
}

void NpcView::Hide() {
    _skeletonGraphic->ResetTrigger("hi");
    _skeletonGraphic->ResetTrigger("clap");
    SetTalking(false);
    Owner().SetActive(false);
}

void NpcView::PlayAnimation(NpcAnimationType type) {
    switch (type) {
        case NpcAnimationType::None:
            break;
        case NpcAnimationType::Idle:
            _skeletonGraphic->PlayClip("idle");
            break;
        case NpcAnimationType::Hi:
            _skeletonGraphic->SetTrigger("hi");
            break;
        case NpcAnimationType::Clap:
            _skeletonGraphic->SetTrigger("clap");
            break;
    }
}

void NpcView::SetTalking(bool isTalking) { _skeletonGraphic->SetBool("talking", isTalking); }

NpcView* TutorialNpcController::Find(NpcKind npcType) const {
    for (NpcView* npc : _tutorialView->NpcRoot().FindAllInChildren<NpcView>(Object::Inactive::Include)) {
        if (npc->NpcType() == npcType) {
            return npc;
        }
    }
    LogError("Tutorial npc view of type: " + std::string(NameOf(npcType)) +
             " is either not loaded or missing!");
    return nullptr;
}

void TutorialNpcController::Show(NpcKind npcType, float x, bool isMirrored, bool isExclusive) {
    NpcView* npc = Find(npcType);
    if (isExclusive) {
        for (NpcView* other : _tutorialView->NpcRoot().FindAllInChildren<NpcView>()) {
            if (other != npc) {
                other->Hide();
            }
        }
    }
    if (npc) {
        npc->Show(x, isMirrored);
    }
}

void TutorialNpcController::Hide(NpcKind npcType) {
    if (NpcView* npc = Find(npcType)) {
        npc->Hide();
    }
}

void TutorialNpcController::HideAll() {
    for (NpcView* npc : _tutorialView->NpcRoot().FindAllInChildren<NpcView>(Object::Inactive::Include)) {
        npc->Hide();
    }
}

void TutorialNpcController::PlayAnimation(NpcKind npcType, NpcAnimationType animationType) {
    if (animationType == NpcAnimationType::None) {
        return;
    }
    if (NpcView* npc = Find(npcType)) {
        npc->PlayAnimation(animationType);
    }
}

}  // namespace tutorial

using namespace tutorial;

template<>
Type Describe<NpcView>() {
    return Class<NpcView>("Tutorial.NpcView");
}
template<>
Type Describe<TutorialNpcController>() {
    return Class<TutorialNpcController>("Tutorial.TutorialNpcController").Needs<TutorialView>();
}
