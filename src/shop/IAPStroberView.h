#pragma once

#include "shell/UIWindow.h"

class Fields;

namespace shop {

// Lies over everything while the store has a purchase in hand.
class IAPStroberView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

private:
    void Created() override;

    Ref<Object> _wheel;
};

}  // namespace shop
