#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

class Button;
class ScrollView;

namespace towns {

// A card for each bonus level.
class BonusLevelsView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;

    Object& BonusCardsContainer() const { return *_bonusCardsContainer; }
    void ResetScroll();

private:
    void Created() override;

    Ref<Button> _closeButton;
    Ref<Object> _bonusCardsContainer;
    Ref<ScrollView> _scrollView;
};

}  // namespace towns
