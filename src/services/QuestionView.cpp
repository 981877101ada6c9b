#include "services/QuestionView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "shell/TitleView.h"

namespace services {

void QuestionView::Visit(Fields& f) {
    f("title", _title)("text", _text)("yesButton", _yesButton)("noButton", _noButton);
    f("yesText", _yesText)("noText", _noText);
}

void QuestionView::Created() {
    _yesButton->clicked.Subscribe(life, [this] { answered.Raise(true); });
    _noButton->clicked.Subscribe(life, [this] { answered.Raise(false); });
}

void QuestionView::SetData(const QuestionTexts& texts) {
    _title->SetText(texts.title);
    _text->SetText(texts.body);
    _yesText->SetText(texts.yes);
    _noText->SetText(texts.no);
}

}  // namespace services

template<>
Type Describe<services::QuestionView>() {
    return Class<services::QuestionView>("Services.QuestionView");
}
