#pragma once

#include "engine/core/Color.h"
#include "engine/stage/Component.h"

#include <vector>

class Fields;
class Label;

namespace welcome {

// How much of the hours for which farms go on earning has been used. The marks divide them evenly,
// and the last one tells the limit.
class WelcomeBackTimerPanel final : public Component {
public:
    void Visit(Fields& f);

    void SetProgress(double seconds, int maxHours);

private:
    Ref<Label> _workedText;
    std::vector<Ref<Label>> _timerMarksTxt;
    Ref<Object> _progressBarRect;
    Color _unlockedColor;
    Color _lockedColor;
};

}  // namespace welcome
