#include "ui/LockPanelView.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewFiller.h"

namespace ui {

void LockPanelView::Visit(Fields& f) { f("txtLockText", _txtLockText)("level", _level); }

// The lock jumps when its button is tapped.
void LockPanelView::Created() {
    Owner().OnStage().looks->texts.changed.Subscribe(life, [this] { Render(); });
    Render();
    if (Button* const button = Owner().FindInParents<Button>()) {
        button->refused.Subscribe(life, [this] {
            _answer.Kill();
            Owner().scale = {1, 1};
            _answer = Tween::Sequence(Owner()).Then(PunchScale(Owner(), {.2f, .2f}, .4f, 4));
        });
    }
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
