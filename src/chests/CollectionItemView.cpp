#include "chests/CollectionItemView.h"

#include "definitions/Collections.h"
#include "engine/stage/Label.h"

namespace chests {

void CollectionItemView::Visit(Fields& f) {
    f("nameText", _nameText)("cardBg", _cardBg)("cardFg", _cardFg)("cardIcon", _cardIcon);
    f("amountText", _amountText)("pTypeImage", _pTypeImage)("pActivatorImage", _pActivatorImage);
}

void CollectionItemView::SetName(std::string_view text) { _nameText->SetText(text); }
void CollectionItemView::SetBg(std::string_view picture) {
    if (_cardBg) {
        _cardBg->SetPicture(picture);
    }
}
void CollectionItemView::SetFg(std::string_view picture) {
    if (_cardFg) {
        _cardFg->SetPicture(picture);
    }
}
void CollectionItemView::SetIcon(std::string_view picture) { _cardIcon->SetPicture(picture); }
void CollectionItemView::SetAmount(std::string_view text) {
    if (_amountText) {
        _amountText->SetText(text);
        _amountText->Owner().SetActive(!text.empty());
    }
}

void CollectionItemView::SetCardType(definitions::CollectionItemType itemType,
                                     std::optional<definitions::CollectionType> collectionType) {
    const bool isActivator = itemType == definitions::CollectionItemType::Activator;
    for (std::size_t i = 0; i < _pTypeImage.size(); ++i) {
        _pTypeImage[i]->SetActive(!isActivator && collectionType &&
                                  i == static_cast<std::size_t>(*collectionType));
    }
    if (!_pTypeImage.empty() && _pActivatorImage) {
        _pActivatorImage->SetActive(isActivator);
    }
}

}  // namespace chests

template<>
Type Describe<chests::CollectionItemView>() {
    return Class<chests::CollectionItemView>("Chests.CollectionItemView");
}
