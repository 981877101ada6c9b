#pragma once

#include "engine/core/Signal.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Fields;
class Label;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

namespace ui {
class UIMaterialReplace;
}

namespace collections {

// One card of a collection, and what some more of them cost. The window is only as high as its contents.
class CollectionItemShopView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> onClickBuy;
    Signal<> onClickClose;

    Object& ItemViewRoot() const { return *_itemViewRoot; }  // holds the card

    void SetTitleTerm(std::string_view term);
    void SetDescription(std::string_view text);
    void SetWarning(bool isVisible, std::string_view text = "");
    void SetBtnState(bool isVisible, bool isAvailable);
    void SetBtnText(std::string_view text);

private:
    void Created() override;
    void FitHeight();

    Ref<shell::TitleView> _title;
    Ref<shell::CloseableView> _closeable;
    Ref<Label> _descTxt;
    Ref<Object> _warningGo;
    Ref<Label> _txtWarning;
    Ref<Button> _buyBtn;
    Ref<ui::UIMaterialReplace> _materialReplace;
    Ref<Label> _buttonTxt;
    Ref<Object> _itemViewRoot;
    float _buttonHeight = 0;   // that the button adds to the window
    float _warningHeight = 0;  // that the warning adds
    float _height = 0;         // without them
};

}  // namespace collections
