#pragma once

#include "engine/core/Signal.h"

namespace shelter {

// The coins of the shelter, which count nowhere else.
class EconomyController {
public:
    double Money() const { return _money; }
    void SetMoney(double money);

    // False, with nothing changed, if the sum would be infinite or there isn't enough money.
    bool TryDeposit(double volume);
    bool TryWithdraw(double volume);

    void Gift(double volume);  // money that doesn't come from a wave
    Signal<> gifted;
    Signal<> changed;

private:
    double _money = 0;
};

}  // namespace shelter
