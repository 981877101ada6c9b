#include "shelter/UnitShopController.h"

#include "engine/core/Scope.h"
#include "shelter/EconomyController.h"
#include "shelter/Unit.h"

namespace shelter {

void UnitShopController::SwitchBuyMode() {
    _buyMode = _buyMode == ShopBuyMode::X1    ? ShopBuyMode::X10
               : _buyMode == ShopBuyMode::X10 ? ShopBuyMode::Max
                                              : ShopBuyMode::X1;
    buyModeChanged.Raise();
}

bool UnitShopController::CanBuyLevel(const Unit& unit) const { return unit.LevelPrice() <= _economy.Money(); }

// How many levels of a defender one tap buys: x1, x10 or Max.
int UnitShopController::CountUnitAvailableLevels(const Unit& unit) const {
    const int most = _buyMode == ShopBuyMode::X1 ? 1 : _buyMode == ShopBuyMode::X10 ? 10 : Unit::unlimited;
    return unit.GetLevelsAmountForPrice(_economy.Money(), most);
}

int UnitShopController::BuyUnitLevels(Unit& unit, int amount) {
    int bought = 0;
    while (bought < amount && _economy.TryWithdraw(unit.CalculatePrice(unit.Level() + bought))) {
        ++bought;
    }
    unit.SetLevel(unit.Level() + bought);
    return bought;
}

}  // namespace shelter

template<>
Type Describe<shelter::UnitShopController>() {
    return Class<shelter::UnitShopController>("Shelter.UnitShopController")
        .Needs<shelter::EconomyController>();
}
