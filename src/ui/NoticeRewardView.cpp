#include "ui/NoticeRewardView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "ui/CollectionAssembledNoticeView.h"

namespace ui {

void NoticeRewardView::Visit(Fields& f) {
    f("title", _title)("titleText", _titleText)("itemName", _itemName)("itemDescription", _itemDescription);
    f("rewardRoot", _rewardRoot)("spriteImage", _spriteImage)("placeholderImageGo", _placeholderImageGo);
    f("button", button)("pCards", _pCards)("collectionAssembledNotice", _collectionAssembledNotice);
}

void NoticeRewardView::OnHide() {
    SetCardsVisible(false);
    SetCollectionAssembledViewState(false);
}

void NoticeRewardView::SetTitle(std::string_view title) {
    _title->SetActive(true);
    _titleText->SetText(title);
}

void NoticeRewardView::DisableTitle() { _title->SetActive(false); }

void NoticeRewardView::SetItemName(std::string_view itemName, std::string_view itemDescription) {
    _itemName->SetText(itemName);
    _itemDescription->SetText(itemDescription);
    SetNameState(true);
}

void NoticeRewardView::SetNameState(bool isEnabled) {
    _itemName->Owner().SetActive(isEnabled);
    _itemDescription->Owner().SetActive(isEnabled);
}

void NoticeRewardView::SetSprite(std::string_view picture) {
    _spriteImage->SetPicture(picture);
    SetImagePlaceholderState(false);
}

void NoticeRewardView::SetImagePlaceholderState(bool isPlaceholder) {
    _placeholderImageGo->SetActive(isPlaceholder);
    _spriteImage->Owner().SetActive(!isPlaceholder);
}

void NoticeRewardView::DisableSprite() {
    _placeholderImageGo->SetActive(false);
    _spriteImage->Owner().SetActive(false);
}

void NoticeRewardView::SetCardsVisible(bool visible) { _pCards->SetActive(visible); }

void NoticeRewardView::SetCollectionAssembledViewState(bool isEnabled) {
    _collectionAssembledNotice->Owner().SetActive(isEnabled);
}

}  // namespace ui

template<>
Type Describe<ui::NoticeRewardView>() {
    return Class<ui::NoticeRewardView>("Ui.NoticeRewardView");
}
