#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

class Button;

namespace shell {
class CloseableView;
}

namespace ui {
class SettingsToggleButton;
}

namespace settings {

// Asks for consent. The player agrees with the button alone, or has to tick a box first. Nothing opens this
// window: to connect it, pass it to AgreementsController::ShowAgreements.
class AgreementsView final : public shell::UIWindow {
public:
    enum class Mode { SeparateLinksSingleButton, TextLinksAndCheckMarkButton };

    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> applied;
    Signal<> closeClicked;
    Signal<> privacyPolicyClicked;
    Signal<> termsOfUseClicked;

private:
    void Created() override;
    void OnToggleChanged(bool isOn);

    Mode _mode = Mode::SeparateLinksSingleButton;
    Ref<shell::CloseableView> _closeableView;
    Ref<Button> _applyBtn;
    OptionalRef<ui::SettingsToggleButton> _applyToggle;
    Ref<Button> _privacyPoliceBtn;
    Ref<Button> _termsOfUseBtn;
    bool _isMarkSet = false;
};

std::span<const EnumName> NamesOf(AgreementsView::Mode);

// Says what tracking is for, before the system itself asks. Nothing opens this window: it belongs before that
// question, on a device that asks it.
class IDFAView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> applied;
    Signal<> agreementLinkClicked;

    void SetMode(bool isFirst);  // a list of reasons, or one sentence

private:
    void Created() override;

    Ref<Object> _mode1;
    Ref<Object> _mode2;
    Ref<Button> _applyBtn;
    Ref<Button> _agreementLinkBtn;
};

}  // namespace settings
