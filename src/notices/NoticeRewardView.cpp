#include "notices/NoticeRewardView.h"

#include "collections/CollectionAssembledNoticeView.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "ui/Feast.h"

namespace notices {

void NoticeRewardView::Visit(Fields& f) {
    f("title", _title)("titleText", _titleText)("itemName", _itemName)("itemDescription", _itemDescription);
    f("rewardRoot", _rewardRoot)("spriteImage", _spriteImage)("placeholderImageGo", _placeholderImageGo);
    f("collectionAssembledNotice", _collectionAssembledNotice)("cards", _cards);
    f("button", _button)("feast", _feast);
}

void NoticeRewardView::Created() {
    _button->clicked.Subscribe(life, [this] { std::exchange(_tapped, {}).Complete(); });
}

void NoticeRewardView::Clear() {
    for (Object* part :
         {_title.Get(), &_itemName->Owner(), &_itemDescription->Owner(), &_spriteImage->Owner(),
          _placeholderImageGo.Get(), _cards.Get(), &_collectionAssembledNotice->Owner()}) {
        part->SetActive(false);
    }
}

void NoticeRewardView::SetTitle(std::string_view title) {
    _title->SetActive(true);
    _titleText->SetText(title);
}

void NoticeRewardView::SetItemName(std::string_view itemName, std::string_view itemDescription) {
    _itemName->Owner().SetActive(true);
    _itemName->SetText(itemName);
    _itemDescription->Owner().SetActive(true);
    _itemDescription->SetText(itemDescription);
}

void NoticeRewardView::SetSprite(std::string_view picture) {
    _spriteImage->Owner().SetActive(true);
    _spriteImage->SetPicture(picture);
}

void NoticeRewardView::ShowPlaceholder() { _placeholderImageGo->SetActive(true); }

void NoticeRewardView::SetCardsVisible(bool isVisible) { _cards->SetActive(isVisible); }

collections::CollectionAssembledNoticeView& NoticeRewardView::ShowCollectionAssembledNotice() {
    _collectionAssembledNotice->Owner().SetActive(true);
    return *_collectionAssembledNotice;
}

void NoticeRewardView::Celebrate() { _feast->Celebrate(); }

Promise<> NoticeRewardView::Tapped() { return _tapped.Get(); }

}  // namespace notices

template<>
Type Describe<notices::NoticeRewardView>() {
    return Class<notices::NoticeRewardView>("Notices.NoticeRewardView");
}
