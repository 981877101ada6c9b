#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

class Button;

namespace world {
enum class BuildingManagerUpgradeNotifierState;
}

namespace scene {

// The round button that leads to a building's managers. It shows who keeps the building going, and whether
// somebody can be hired or promoted.
class BuildingManagerView final : public Component {
public:
    void Visit(Fields& f);

    Signal<> clicked;

    Object& ContentActiveManager() const { return *_enabledOnAutomation; }
    Object& ArrowTutorRoot() const { return *_arrowTutorRoot; }

    void SetFlippedX(bool isFlipped);
    void SetAutomationView(bool isAutomated);  // shows the portrait of the manager, or that nobody was hired
    void SetTappable(bool isTappable);
    void WelcomeManager();
    void ShowNotifierAvailableMarkerView(bool isAuto, world::BuildingManagerUpgradeNotifierState state);

private:
    void Created() override;

    Ref<Button> _button;
    Ref<Object> _disabledOnAutomation;
    Ref<Object> _enabledOnAutomation;
    Ref<Object> _arrowTutorRoot;
    Ref<Object> _hired;
    bool _isNotifyMarkerEnabled = false;
    Ref<Object> _notifierMarkerAvailableAuto;
    Ref<Object> _notifierMarkerNotEnoughCurrencyAuto;
    Ref<Object> _notifierMarkerAvailableNonAuto;
    Ref<Object> _notifierMarkerNotEnoughCurrencyNonAuto;
    Ref<Object> _notifierMarkerNotEnoughCardsNonAuto;
};

}  // namespace scene
