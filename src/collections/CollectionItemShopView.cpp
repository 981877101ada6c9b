#include "collections/CollectionItemShopView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "shell/CloseableView.h"
#include "shell/TitleView.h"
#include "ui/UIMaterialReplace.h"

namespace collections {

void CollectionItemShopView::Visit(Fields& f) {
    f("title", _title)("closeable", _closeable)("descTxt", _descTxt)("warningGo", _warningGo);
    f("txtWarning", _txtWarning)("buyBtn", _buyBtn)("materialReplace", _materialReplace);
    f("buttonTxt", _buttonTxt)("itemViewRoot", _itemViewRoot);
    f("buttonHeight", _buttonHeight)("warningHeight", _warningHeight);
}

void CollectionItemShopView::Created() {
    _height = Owner().place.size.y;
    _closeable->closeClicked.Subscribe(life, [this] { onClickClose.Raise(); });
    _buyBtn->clicked.Subscribe(life, [this] { onClickBuy.Raise(); });
}

void CollectionItemShopView::SetTitleTerm(std::string_view term) { _title->SetTerm(term); }
void CollectionItemShopView::SetDescription(std::string_view text) { _descTxt->SetText(text); }

void CollectionItemShopView::SetWarning(bool isVisible, std::string_view text) {
    _warningGo->SetActive(isVisible);
    _txtWarning->SetText(text);
    FitHeight();
}

void CollectionItemShopView::SetBtnState(bool isVisible, bool isAvailable) {
    _buyBtn->Owner().SetActive(isVisible);
    _buyBtn->SetInteractable(isAvailable);
    if (isAvailable) {
        _materialReplace->SetNormal();
    } else {
        _materialReplace->SetReplaced();
    }
    FitHeight();
}

void CollectionItemShopView::FitHeight() {
    Owner().place.size.y = _height + _buttonHeight * float(_buyBtn->Owner().ActiveSelf()) +
                           _warningHeight * float(_warningGo->ActiveSelf());
}

void CollectionItemShopView::SetBtnText(std::string_view text) { _buttonTxt->SetText(text); }

}  // namespace collections

template<>
Type Describe<collections::CollectionItemShopView>() {
    return Class<collections::CollectionItemShopView>("Collections.CollectionItemShopView");
}
