#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <vector>

class Button;

namespace managers {

// All managers, as cards. Placeholders for future ones come last.
class ManagersView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> backClicked;

    Object& ManagersContent() const { return *_managersContent; }
    void RefreshComingSoonCards();  // after new cards have come

private:
    void Created() override;

    Ref<Object> _managersContent;
    Ref<Button> _backButton;
    std::vector<Ref<Object>> _comingSoonCards;
};

}  // namespace managers
