#include "account/ProfileWidget.h"

#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"

namespace account {

void ProfileWidget::Visit(Fields& f) {
    f("txtStage", _txtStage)("txtGold", _txtGold)("txtPie", _txtPie)("txtDateTime", _txtDateTime);
}

void ProfileWidget::SetProfileWidget(std::string_view stage, std::string_view gold, std::string_view pie,
                                     std::string_view dateTime) {
    _txtStage->SetText(stage);
    _txtGold->SetText(gold);
    _txtPie->SetText(pie);
    _txtDateTime->SetText(dateTime);
}

}  // namespace account

template<>
Type Describe<account::ProfileWidget>() {
    return Class<account::ProfileWidget>("Account.ProfileWidget");
}
