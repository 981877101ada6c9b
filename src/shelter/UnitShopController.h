#pragma once

#include "engine/core/Signal.h"
#include "persistence/ShelterMiniGameState.h"

namespace shelter {

class EconomyController;
class Unit;

using persistence::ShopBuyMode;

// Sells levels of the units: one, up to ten or as many as the money buys, but never beyond the present stage.
class UnitShopController {
public:
    explicit UnitShopController(EconomyController& economy) : _economy(economy) {}

    ShopBuyMode BuyMode() const { return _buyMode; }
    void SetBuyMode(ShopBuyMode mode) { _buyMode = mode; }  // tells nobody
    void SwitchBuyMode();

    bool CanBuyLevel(const Unit& unit) const;
    int CountUnitAvailableLevels(const Unit& unit) const;  // that one purchase brings

    // Returns how many were bought.
    int BuyUnitLevels(Unit& unit) { return BuyUnitLevels(unit, CountUnitAvailableLevels(unit)); }
    int BuyUnitLevels(Unit& unit, int amount);

    Signal<> buyModeChanged;

private:
    EconomyController& _economy;
    ShopBuyMode _buyMode = ShopBuyMode::X1;
};

}  // namespace shelter
