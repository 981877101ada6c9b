#include "collections/CollectionItemSlotView.h"

#include "engine/motion/Animator.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "ui/CallOnTap.h"

#include <utility>

namespace collections {

void CollectionItemSlotView::Visit(Fields& f) {
    f("button", _button)("bg", _bg)("icon", _icon)("txtAmount", _txtAmount)("moves", _moves);
    f("sNormal", _sNormal)("sDisabled", _sDisabled);
}

void CollectionItemSlotView::Created() {
    SetIcon("");
    ui::CallOnTap(*_button, life, onClick);
}

void CollectionItemSlotView::SetIcon(std::string_view picture) {
    _icon->Owner().SetActive(!picture.empty());
    _icon->SetPicture(picture);
}

void CollectionItemSlotView::SetBackground(std::string_view picture) {
    _sNormal = picture;
    RefreshBackground();
}

void CollectionItemSlotView::SetAmount(std::string_view text) { _txtAmount->SetText(text); }

void CollectionItemSlotView::SetIsEnough(bool isEnough) {
    _isEnough = isEnough;
    _icon->look = isEnough ? Look::Normal : Look::Grey;
    _icon->Owner().alpha = isEnough ? 1 : .7f;
    _txtAmount->style.color = isEnough ? "good" : "bad";
    RefreshBackground();
}

void CollectionItemSlotView::RefreshBackground() { _bg->SetPicture(_isEnough ? _sNormal : _sDisabled); }

void CollectionItemSlotView::SetOwned(int count, bool animated) {
    const bool isMore = count > std::exchange(_owned, count);
    if (!animated) {
        _moves->PlayClip("rest");
    } else if (isMore) {
        _moves->PlayClip("land");
    }
}

}  // namespace collections

template<>
Type Describe<collections::CollectionItemSlotView>() {
    return Class<collections::CollectionItemSlotView>("Collections.CollectionItemSlotView");
}
