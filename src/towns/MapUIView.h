#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

class Button;

namespace towns {

// The controls over the map: the way back, and the way to the next city or what is still missing for it.
class MapUIView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> nextLevelClicked;
    Signal<> backClicked;

    void HideAllUI();
    void SetCompleteAllQuestNotificationVisible(bool visible);
    void SetGoToNextLevelVisible(bool visible);
    void SetBackVisible(bool visible);

private:
    void Created() override;

    Ref<Button> _backButton;
    Ref<Object> _backButtonView;
    Ref<Object> _completeAllQuestNotification;
    Ref<Object> _goToNextLevelGO;
    Ref<Button> _goToNextLevelBtn;
};

}  // namespace towns
