#include "ui/LockPanelView.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewFiller.h"

namespace ui {

void LockPanelView::Visit(Fields& f) { f("txtLockText", _txtLockText)("level", _level); }

void LockPanelView::Created() {
    Owner().OnStage().looks->texts.changed.Subscribe(life, [this] { Render(); });
    Render();
}

void LockPanelView::SetLockLevel(int level) {
    _level = level;
    Render();
}

void LockPanelView::Render() const {
    if (_level == 0) {
        _txtLockText->SetText("<sprite name=lock>");
        return;
    }
    _txtLockText->SetText(Owner().OnStage().looks->texts.Translate("Window/MainWindow/ButtomPanel/Lock",
                                                                   {std::to_string(_level)}));
}

}  // namespace ui

template<>
Type Describe<ui::LockPanelView>() {
    return Class<ui::LockPanelView>("Ui.LockPanelView");
}
