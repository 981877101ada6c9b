#include "shelter/EconomyController.h"

#include "engine/core/Type.h"

#include <cmath>

namespace shelter {

void EconomyController::SetMoney(double money) {
    _money = money;
    changed.Raise();
}

bool EconomyController::TryDeposit(double volume) {
    if (!std::isfinite(_money + volume)) {
        return false;
    }
    SetMoney(_money + volume);
    return true;
}

void EconomyController::Gift(double volume) {
    if (TryDeposit(volume)) {
        gifted.Raise();
    }
}

bool EconomyController::TryWithdraw(double volume) {
    if (volume > _money) {
        return false;
    }
    SetMoney(_money - volume);
    return true;
}

}  // namespace shelter

template<>
Type Describe<shelter::EconomyController>() {
    return Class<shelter::EconomyController>("Shelter.EconomyController");
}
