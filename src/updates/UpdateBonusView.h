#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>
#include <vector>

class Button;
class Label;

namespace shop {
class OfferLayoutPreset;
}

namespace updates {

// Shows what an update of the game has brought.
class UpdateBonusView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;

    void SetTitle(std::string_view text);
    void SetDescription(std::string_view text);
    const shop::OfferLayoutPreset* GetLayoutPreset(std::size_t cards) const;

private:
    void Created() override;

    Ref<Button> _closeBtn;
    Ref<Label> _titleText;
    Ref<Label> _descriptionText;
    std::vector<Ref<shop::OfferLayoutPreset>> _offerLayoutPresets;
};

}  // namespace updates
