#pragma once

#include "engine/core/NewestAnswer.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>

class Button;
class Graphic;
class Label;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

namespace shop {

// Offers something that lasts for ever, such as double income, with a large picture.
class PopupOfferView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;
    Signal<> purchaseClicked;

    void SetTitle(std::string_view term);
    void SetDescription(std::string_view term);
    void SetAnnotation(std::string_view term);
    void SetBannerImg(std::string_view picture);
    void EnablePurchase(bool isEnabled);
    void ShowPrice(const Promise<std::string>& label);

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<shell::TitleView> _titleView;
    Ref<Button> _purchaseBtn;
    Ref<Graphic> _bannerImg;
    Ref<Label> _priceText;
    Ref<Label> _loadingText;  // until the price is known
    Ref<Label> _descriptionTxt;
    Ref<Label> _annotationTxt;
    NewestAnswer _price{life};
};

}  // namespace shop
