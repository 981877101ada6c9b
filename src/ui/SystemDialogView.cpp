#include "ui/SystemDialogView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "shell/CloseableView.h"
#include "shell/TitleView.h"

namespace ui {

void SystemDialogView::Visit(Fields& f) {
    f("title", _title)("closeable", closeable)("text", _text)("buttonText", _buttonText);
    f("confirmButton", confirmButton);
}

void SystemDialogView::SetData(std::string_view title, std::string_view text, std::string_view buttonText,
                               bool enableClose) {
    _title->SetText(title);
    _text->SetText(text);
    _buttonText->SetText(buttonText);
    closeable->SetCloseEnabled(enableClose);
}

}  // namespace ui

template<>
Type Describe<ui::SystemDialogView>() {
    return Class<ui::SystemDialogView>("Ui.SystemDialogView");
}
