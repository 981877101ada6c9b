#pragma once

#include "engine/core/Signal.h"
#include "engine/core/Turns.h"

class Views;

namespace definitions {
struct OfflineIncomeDef;
}
namespace economy {
class IAdsController;
}
namespace persistence {
struct GameDataStorage;
}
namespace shell {
class DefinitionsHolder;
}

namespace shelter {

class EconomyController;
class ShelterOfflineIncome;
class ShelterView;
class Unit;
class UnitShopController;
class UnitsController;
class WavesController;

// Shows the player's money, the waves and the shop of units, and handles its sales.
class ShelterScreen final : public IInitialise, public ITick {
public:
    ShelterScreen(Lifetime& scopeLife, ShelterView& view, Views& views, UnitsController& units,
                  WavesController& waves, EconomyController& economy, UnitShopController& shop)
        : life(scopeLife),
          _view(view),
          _views(views),
          _units(units),
          _waves(waves),
          _economy(economy),
          _shop(shop) {}

    void OnInitialise() override;
    void OnTick(float seconds) override;

    Lifetime& life;

private:
    void BindRows();
    void Buy(Unit& unit);
    void ShowWave();
    void ShowUnits();

    ShelterView& _view;
    Views& _views;
    UnitsController& _units;
    WavesController& _waves;
    EconomyController& _economy;
    UnitShopController& _shop;
    bool _areUnitsOutdated = true;  // after a change of money, levels, damage or buy mode
};

// Keeps the window about an absence open as long as something is offered for it.
class OfflineIncomeScreen final : public IInitialise {
public:
    OfflineIncomeScreen(Lifetime& scopeLife, ShelterView& view, const shell::DefinitionsHolder& definitions,
                        ShelterOfflineIncome& income, economy::IAdsController& ads,
                        const persistence::GameDataStorage& storage);

    void OnInitialise() override;

    Lifetime& life;

private:
    void ShowOffer();

    ShelterView& _view;
    const definitions::OfflineIncomeDef& _definition;
    ShelterOfflineIncome& _income;
    economy::IAdsController& _ads;
    const persistence::GameDataStorage& _storage;
};

}  // namespace shelter
