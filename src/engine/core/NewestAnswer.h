#pragma once

#include "engine/core/Phase.h"
#include "engine/core/Promise.h"

// Shows an answer in a view once it has arrived, such as a price from the store, a text or a picture. Only
// the newest question counts: earlier ones are dropped, and all of them when the view goes.
//
//     class OfferView final : public shell::UIWindow {
//     public:
//         void ShowPrice(const Promise<std::string>& label) {
//             _price.Await(label, [this](const std::string& text) { _priceText->SetText(text); });
//         }
//
//     private:
//         NewestAnswer _price{life};
//     };
//
//     view.ShowPrice(_finance.GetLabel(offer.price));
class NewestAnswer {
public:
    explicit NewestAnswer(Lifetime& view) : _view(view) {}

    template<class T, class F>
    void Await(const Promise<T>& answer, F show) {
        answer.Then(_question.Begin(_view), std::move(show));
    }
    void Drop() { _question.End(); }  // something else is shown by now

private:
    Lifetime& _view;
    Phase _question;
};
