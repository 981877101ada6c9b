#pragma once

#include "engine/core/Color.h"
#include "engine/stage/Component.h"

#include <vector>

class Fields;
class Label;

namespace welcome {

struct WelcomeBackModel;

// For how many of the hours in which farms go on earning the player is paid. The marks divide them evenly,
// and the last one tells the limit, or a multiple of it when several absences have added up to more.
class WelcomeBackTimerPanel final : public Component {
public:
    void Visit(Fields& f);

    void Show(const WelcomeBackModel& earned, int maxHours);

private:
    void ShowMarks(double part, int maxHours);
    void ShowWork(const WelcomeBackModel& earned, int maxHours);

    Ref<Label> _workedText;
    std::vector<Ref<Label>> _timerMarksTxt;
    Ref<Object> _progressBarRect;
    Color _unlockedColor;
    Color _lockedColor;
};

}  // namespace welcome
