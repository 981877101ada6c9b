#pragma once

#include "engine/motion/Tween.h"
#include "shell/UIWindow.h"

class Fields;

namespace shop {

// The wheel that turns on top of everything while the store handles a purchase.
class IAPStroberView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetRunning(bool isRunning);  // ends behind the notice of what was bought

private:
    void Created() override;

    Ref<Object> _wheel;
    Tween _end;
};

}  // namespace shop
