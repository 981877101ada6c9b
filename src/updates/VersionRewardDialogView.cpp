#include "updates/VersionRewardDialogView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "foundation/ScientificNotation.h"

namespace updates {

namespace {

void Fill(Object& root, Label& label, std::string_view text) {
    root.SetActive(!text.empty());
    label.SetText(text);
}

std::string TextOf(double reward) { return reward > 0 ? foundation::ToShortString(reward) : ""; }

}  // namespace

void VersionRewardDialogView::Visit(Fields& f) {
    f("title", _title)("text", _text)("buttonText", _buttonText);
    f("hardText", _hardText)("fameText", _fameText)("extraText", _extraText);
    f("hardRoot", _hardRoot)("fameRoot", _fameRoot)("extraRoot", _extraRoot);
    f("closeButton", _closeButton)("confirmButton", _confirmButton);
}

void VersionRewardDialogView::Created() {
    for (const Ref<Button>& button : {_closeButton, _confirmButton}) {
        button->clicked.Subscribe(life, [this] { closed.Raise(); });
    }
}

void VersionRewardDialogView::SetData(std::string_view title, std::string_view text,
                                      std::string_view buttonText, double hardReward, double fameReward,
                                      std::string_view extraRewardText) {
    _title->SetText(title);
    _text->SetText(text);
    _buttonText->SetText(buttonText);
    Fill(*_hardRoot, *_hardText, TextOf(hardReward));
    Fill(*_fameRoot, *_fameText, TextOf(fameReward));
    Fill(*_extraRoot, *_extraText, extraRewardText);
}

}  // namespace updates

template<>
Type Describe<updates::VersionRewardDialogView>() {
    return Class<updates::VersionRewardDialogView>("Updates.VersionRewardDialogView");
}
