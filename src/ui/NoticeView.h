#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Label;

namespace shell {
class CloseableView;
}

namespace ui {

// Explains a price that can't be paid, and offers a way out.
class NoticeView : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetDescription(std::string_view text);
    void InteractableAcceptButton(bool isInteractable);

    Signal<> closeClicked;
    Signal<> acceptClicked;

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    OptionalRef<Button> _acceptBtn;
    Ref<Label> _description;
};

class NoticeDontEnoughHard final : public NoticeView {};
class NoticeDontEnoughPie final : public NoticeView {};

class NoticeDontEnoughCards final : public NoticeView {
public:
    void Visit(Fields& f);

    void SetPrice(std::string_view text);  // of the cards that are missing
    Object& ManagerContent() const { return *_managerContent; }

private:
    Ref<Object> _managerContent;  // in which the manager's card stands
    Ref<Label> _priceLabel;
};

}  // namespace ui
