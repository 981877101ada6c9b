#include "collections/CollectionListView.h"

#include "collections/CollectionItemSlotView.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "engine/stage/ViewFiller.h"
#include "shell/FillProgress.h"
#include "ui/BadgeController.h"
#include "ui/CallOnTap.h"

#include <utility>

namespace collections {

void CollectionListView::Visit(Fields& f) {
    f("lbTitleLoc", _lbTitleLoc)("lbEffect", _lbEffect)("lbLockText", _lbLockText);
    f("lbProgress", _lbProgress)("collectionImage", _collectionImage)("bgImage", _bgImage);
    f("imgReward", _imgReward)("itemSlots", _itemSlots)("activatorSlot", _activatorSlot);
    f("resultSlot", _resultSlot)("btCollect", _btCollect)("btReward", _btReward)("badge", _badge);
    f("resultNormal", _resultNormal)("resultLocked", _resultLocked);
    f("resultCanCollect", _resultCanCollect)("barProgress", _barProgress)("fxReward", _fxReward);
    f("body", _body)("moves", _moves);
}

void CollectionListView::Created() {
    ui::CallOnTap(*_btCollect, life, collectButtonClick);
    ui::CallOnTap(*_btReward, life, rewardButtonClick);
    _fxReward->SetActive(false);
    SetNormalState();
}

void CollectionListView::SetTitleTerm(std::string_view term) { _lbTitleLoc->SetTerm(term); }
void CollectionListView::SetBgColor(Color color) { _bgImage->color = color; }
void CollectionListView::SetCollectionImage(std::string_view picture) {
    _collectionImage->SetPicture(picture);
}
void CollectionListView::SetRewardImage(std::string_view picture) { _imgReward->SetPicture(picture); }
void CollectionListView::SetEffectProgress(std::string_view text) { _lbEffect->SetText(text); }
void CollectionListView::SetProgressText(std::string_view text) { _lbProgress->SetText(text); }

void CollectionListView::SetNormalState() {
    _body->grey = false;
    SetActive(_resultLocked, false);
    SetActive(_resultNormal, true);
}

void CollectionListView::SetLockedState(std::string_view lockedText) {
    _body->grey = true;
    _lbLockText->SetText(lockedText);
    SetActive(_resultLocked, true);
    SetActive(_resultNormal, false);
    SetCanCollect(false);
}

void CollectionListView::SetCanCollect(bool canCollect, bool animated) {
    SetActive(_resultCanCollect, canCollect);
    _btCollect->SetInteractable(canCollect);
    _badge->SetCount(canCollect);
    if (std::exchange(_canCollect, canCollect) != canCollect || !animated) {
        _moves->PlayClip(!canCollect ? "rest" : animated ? "complete" : "wait");
    }
}

void CollectionListView::SetProgress(float part, bool animated) {
    const bool isFull = part >= 1;
    const auto moves = animated ? shell::AnimDirection::Forward : shell::AnimDirection::None;
    Tween filling = shell::FillProgress(*_barProgress, part, moves);
    _btReward->SetInteractable(isFull);
    _fxReward->SetActive(isFull && !filling.Running());
    if (isFull && filling.Running()) {
        filling.OnEnd([this] { _fxReward->SetActive(true); });
    }
}

void CollectionListView::Cleanup() {
    id = 0;
    collectButtonClick = {};
    rewardButtonClick = {};
    _activatorSlot->onClick = {};
    _resultSlot->onClick = {};
    for (const Ref<CollectionItemSlotView>& slot : _itemSlots) {
        slot->onClick = {};
    }
}

}  // namespace collections

template<>
Type Describe<collections::CollectionListView>() {
    return Class<collections::CollectionListView>("Collections.CollectionListView");
}
