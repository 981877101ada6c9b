#include "shop/PopupOfferView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "shell/CloseableView.h"
#include "shell/TitleView.h"

namespace shop {

void PopupOfferView::Visit(Fields& f) {
    f("closeableView", _closeableView)("titleView", _titleView)("purchaseBtn", _purchaseBtn);
    f("bannerImg", _bannerImg)("priceText", _priceText)("loadingText", _loadingText);
    f("descriptionTxt", _descriptionTxt)("annotationTxt", _annotationTxt);
}

void PopupOfferView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
    _purchaseBtn->clicked.Subscribe(life, [this] { purchaseClicked.Raise(); });
}

void PopupOfferView::SetTitle(std::string_view term) { _titleView->SetTerm(term); }
void PopupOfferView::SetDescription(std::string_view term) { _descriptionTxt->SetTerm(term); }
void PopupOfferView::SetAnnotation(std::string_view term) { _annotationTxt->SetTerm(term); }
void PopupOfferView::SetBannerImg(std::string_view picture) { _bannerImg->SetPicture(picture); }
void PopupOfferView::EnablePurchase(bool isEnabled) { _purchaseBtn->SetInteractable(isEnabled); }

void PopupOfferView::ShowPrice(const Promise<std::string>& label) {
    const auto showLoading = [this](bool isLoading) {
        _loadingText->Owner().SetActive(isLoading);
        _priceText->Owner().SetActive(!isLoading);
    };
    showLoading(true);
    _price.Await(label, [this, showLoading](const std::string& price) {
        _priceText->SetText(price);
        showLoading(false);
    });
}

}  // namespace shop

template<>
Type Describe<shop::PopupOfferView>() {
    return Class<shop::PopupOfferView>("Shop.PopupOfferView");
}
