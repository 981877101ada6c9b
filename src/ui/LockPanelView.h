#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/Component.h"

class Fields;
class Label;

namespace ui {

// Lies over a button that is unlocked in a later town, and says in which. It answers taps on the button.
class LockPanelView final : public Component {
public:
    void Visit(Fields& f);

    void SetLockLevel(int level);  // 0 when it is not known yet

private:
    void Created() override;
    void Render() const;

    Ref<Label> _txtLockText;
    int _level = 0;
    Tween _answer;
};

}  // namespace ui
