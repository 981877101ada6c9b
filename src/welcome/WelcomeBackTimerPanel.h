#pragma once

#include "engine/core/Color.h"
#include "engine/stage/Component.h"

#include <vector>

class Fields;
class Label;

namespace world {
struct UnclaimedIncome;
}

namespace welcome {

// Shows for how long the player is paid, out of the hours for which farms go on earning. The marks divide
// these hours evenly, and the last one shows the limit, or a multiple of it when several absences have added
// up to more.
class WelcomeBackTimerPanel final : public Component {
public:
    void Visit(Fields& f);

    void Show(const world::UnclaimedIncome& earned, int maxHours);

private:
    void ShowMarks(double part, double maxHours);
    void ShowWork(const world::UnclaimedIncome& earned, int maxHours);

    Ref<Label> _workedText;
    std::vector<Ref<Label>> _timerMarksTxt;
    Ref<Object> _progressBarRect;
    Color _unlockedColor;
    Color _lockedColor;
};

}  // namespace welcome
