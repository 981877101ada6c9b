#include "settings/AgreementsView.h"

#include "engine/core/EnumName.h"
#include "engine/stage/Button.h"
#include "shell/CloseableView.h"
#include "ui/SettingsToggleButton.h"

namespace settings {

std::span<const EnumName> NamesOf(AgreementsView::Mode) {
    static constexpr EnumName names[] = {
        {"SeparateLinksSingleButton", 0},
        {"TextLinksAndCheckMarkButton", 1},
    };
    return names;
}

void AgreementsView::Visit(Fields& f) {
    f("mode", _mode)("closeableView", _closeableView)("applyBtn", _applyBtn)("applyToggle", _applyToggle);
    f("privacyPoliceBtn", _privacyPoliceBtn)("termsOfUseBtn", _termsOfUseBtn);
}

void AgreementsView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
    _privacyPoliceBtn->clicked.Subscribe(life, [this] { privacyPolicyClicked.Raise(); });
    _termsOfUseBtn->clicked.Subscribe(life, [this] { termsOfUseClicked.Raise(); });
    _applyBtn->clicked.Subscribe(life, [this] { applied.Raise(); });
    if (_mode == Mode::TextLinksAndCheckMarkButton && _applyToggle) {
        _applyToggle->clicked.Subscribe(life, [this] { OnToggleChanged(!_isMarkSet); });
        OnToggleChanged(false);
    }
}

void AgreementsView::OnToggleChanged(bool isOn) {
    _isMarkSet = isOn;
    _applyToggle->SetInitialToggleState(isOn);
    _applyBtn->SetInteractable(isOn);
}

void IDFAView::Visit(Fields& f) {
    f("mode1", _mode1)("mode2", _mode2)("applyBtn", _applyBtn)("agreementLinkBtn", _agreementLinkBtn);
}

void IDFAView::Created() {
    _applyBtn->clicked.Subscribe(life, [this] { applied.Raise(); });
    _agreementLinkBtn->clicked.Subscribe(life, [this] { agreementLinkClicked.Raise(); });
}

void IDFAView::SetMode(bool isFirst) {
    _mode1->SetActive(isFirst);
    _mode2->SetActive(!isFirst);
}

}  // namespace settings

template<>
Type Describe<settings::AgreementsView>() {
    return Class<settings::AgreementsView>("Settings.AgreementsView");
}
template<>
Type Describe<settings::IDFAView>() {
    return Class<settings::IDFAView>("Settings.IDFAView");
}
