#pragma once

#include "engine/stage/ViewFiller.h"

class Label;

namespace ui {

// The red dot with a number on a button that leads to something new. It begins hidden; on the bar
// `BadgeSystems` decide when it comes and goes.
class BadgeController final : public Component {
public:
    void Visit(Fields& f);

    void SetCount(int count);  // 0 hides it
    void Remove(int count);
    void SetState(bool isActive);  // without a number it shows what its view file says

private:
    void Created() override;

    Ref<Object> _badgeIcon;
    OptionalRef<Label> _text;
    int _countBadges = 0;
    bool _isVisible = false;
};

}  // namespace ui
