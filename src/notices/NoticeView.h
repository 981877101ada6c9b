#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <memory>
#include <string_view>

class Button;
class Label;

namespace shell {
class CloseableView;
}

namespace notices {

// Explains a price that can't be paid, and offers a way out.
class NoticeView : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    // Shows the window. Done when it has been closed, no matter how. A second question takes the place of the
    // first, and both end together.
    Promise<> Ask(Callback<void()> onAccept);
    void Close();
    bool IsOpen() const { return _question != nullptr; }

    void SetDescription(std::string_view text);
    void LeadToShop(bool isSold);  // if not, some windows say where else to get what is missing
    void InteractableAcceptButton(bool isInteractable);

    Lifetime& Question() { return *_question; }  // ends when the window closes

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    OptionalRef<Button> _acceptBtn;
    Ref<Label> _description;
    OptionalRef<Object> _elsewhere;

    std::unique_ptr<Lifetime> _question;
    Deferred<> _closed;
    Callback<void()> _onAccept;
};

class NoticeDontEnoughHard final : public NoticeView {};

class NoticeDontEnoughPie final : public NoticeView {
public:
    void Visit(Fields& f);

    void SetPrice(std::string_view text);  // of the pies that are missing; until then the button has none

private:
    Ref<Label> _price;
};

class NoticeDontEnoughCards final : public NoticeView {
public:
    void Visit(Fields& f);

    void SetPrice(std::string_view text);  // of the cards that are missing
    Object& ManagerContent() const { return *_managerContent; }

private:
    Ref<Object> _managerContent;  // in which the manager's card stands
    Ref<Label> _priceLabel;
};

}  // namespace notices
