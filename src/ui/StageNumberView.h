#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <vector>

class Button;
class Label;

namespace definitions {
enum class LevelType;
}

namespace ui {

// The number of the town, or a star in a bonus town. Its buttons open the map.
class StageNumberView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void SetStageParameters(definitions::LevelType type, int number);

    Signal<> mapClicked;

private:
    void Created() override;

    OptionalRef<Label> _txtNumber;
    OptionalRef<Object> _campaignView;
    OptionalRef<Object> _bonusView;
    std::vector<Ref<Button>> _mapButtons;
};

}  // namespace ui
