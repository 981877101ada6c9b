#pragma once

#include "engine/core/Signal.h"

namespace shelter {

// The coins of the shelter, which count nowhere else.
class EconomyController {
public:
    double Money() const { return _money; }
    void SetMoney(double money);

    // False, and nothing has changed, for what no purse can hold or what isn't there.
    bool TryDeposit(double volume);
    bool TryWithdraw(double volume);

    void Gift(double volume);  // what no wave has paid
    Signal<> gifted;
    Signal<> changed;

private:
    double _money = 0;
};

}  // namespace shelter
