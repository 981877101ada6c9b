#include "ui/StageNumberView.h"

#include "definitions/Levels.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

namespace ui {

void StageNumberView::Visit(Fields& f) {
    f("txtNumber", _txtNumber)("campaignView", _campaignView)("bonusView", _bonusView);
    f("mapButtons", _mapButtons);
}

void StageNumberView::Created() {
    for (const Ref<Button>& button : _mapButtons) {
        if (button) {
            button->clicked.Subscribe(life, [this] { mapClicked.Raise(); });
        }
    }
}

void StageNumberView::SetStageParameters(definitions::LevelType type, int number) {
    if (_txtNumber) {
        _txtNumber->SetText(std::to_string(number));
    }
    if (_campaignView) {
        _campaignView->SetActive(type == definitions::LevelType::Campaign);
    }
    if (_bonusView) {
        _bonusView->SetActive(type == definitions::LevelType::Bonus);
    }
}

}  // namespace ui

template<>
Type Describe<ui::StageNumberView>() {
    return Class<ui::StageNumberView>("Ui.StageNumberView");
}
