#include "notices/NoticeView.h"

#include "engine/device/Sounds.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "shell/CloseableView.h"

namespace notices {

void NoticeView::Visit(Fields& f) {
    f("closeableView", _closeableView)("acceptBtn", _acceptBtn)("description", _description);
    f("elsewhere", _elsewhere);
}

void NoticeView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { Close(); });
    if (_acceptBtn) {
        _acceptBtn->clicked.Subscribe(life, [this] {
            if (_question) {  // not while the window closes
                _onAccept();
            }
        });
    }
}

Promise<> NoticeView::Ask(Callback<void()> onAccept) {
    _question = std::make_unique<Lifetime>(life);
    _onAccept = std::move(onAccept);
    InteractableAcceptButton(true);
    Owner().OnStage().sounds->Play("not_enough_money");
    Show();
    return _closed.Get();
}

void NoticeView::Close() {
    if (_question) {
        _question.reset();
        Hide();
        std::exchange(_closed, {}).Complete();
    }
}

void NoticeView::SetDescription(std::string_view text) { _description->SetText(text); }

void NoticeView::LeadToShop(bool isSold) {
    if (_elsewhere && _acceptBtn) {
        _elsewhere->SetActive(!isSold);
        _acceptBtn->Owner().SetActive(isSold);
    }
}

void NoticeView::InteractableAcceptButton(bool isInteractable) {
    if (_acceptBtn) {
        _acceptBtn->SetInteractable(isInteractable);
    }
}

void NoticeDontEnoughPie::Visit(Fields& f) {
    NoticeView::Visit(f);
    f("price", _price);
}

void NoticeDontEnoughPie::SetPrice(std::string_view text) {
    _price->Owner().SetActive(true);
    _price->SetText(text);
}

void NoticeDontEnoughCards::Visit(Fields& f) {
    NoticeView::Visit(f);
    f("managerContent", _managerContent)("priceLabel", _priceLabel);
}

void NoticeDontEnoughCards::SetPrice(std::string_view text) { _priceLabel->SetText(text); }

}  // namespace notices

template<>
Type Describe<notices::NoticeDontEnoughHard>() {
    return Class<notices::NoticeDontEnoughHard>("Notices.NoticeDontEnoughHard");
}
template<>
Type Describe<notices::NoticeDontEnoughPie>() {
    return Class<notices::NoticeDontEnoughPie>("Notices.NoticeDontEnoughPie");
}
template<>
Type Describe<notices::NoticeDontEnoughCards>() {
    return Class<notices::NoticeDontEnoughCards>("Notices.NoticeDontEnoughCards");
}
