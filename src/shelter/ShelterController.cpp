#include "shelter/ShelterController.h"

#include "definitions/Shelter.h"
#include "engine/core/Log.h"
#include "persistence/GameDataStorage.h"
#include "shell/DefinitionsHolder.h"
#include "shell/LoaderController.h"
#include "shelter/EconomyController.h"
#include "shelter/ShelterOfflineIncome.h"
#include "shelter/ShelterRunner.h"
#include "shelter/UnitShopController.h"
#include "shelter/UnitsController.h"
#include "shelter/WavesController.h"

#include <cmath>

namespace shelter {

using persistence::ShelterMiniGameState;

namespace {

bool IsAmount(double value) { return value >= 0 && std::isfinite(value); }

// An impossible value is left out, and the rest of the record restored.
bool Fits(bool fits, const std::string& what) {
    if (!fits) {
        LogWarning("The shelter's record has an impossible value and goes on without it: " + what);
    }
    return fits;
}

}  // namespace

ShelterController::ShelterController(Lifetime& life, const shell::DefinitionsHolder& definitions,
                                     persistence::GameDataStorage& storage, UnitsController& units,
                                     WavesController& waves, EconomyController& economy,
                                     UnitShopController& shop, ShelterOfflineIncome& income,
                                     const ShelterRunner& runner, Maybe<shell::LoaderController> loader)
    : _storage(storage),
      _units(units),
      _waves(waves),
      _economy(economy),
      _shop(shop),
      _income(income),
      _runner(runner),
      _loader(loader) {
    const int last = definitions.Get<definitions::ShelterMiniGameDef>().wavesCountForMiniGamePresentation;
    _waves.indexChanged.Subscribe(life, [this, last] {
        if (_storage.miniGameRequirePresentation && _waves.Index() >= last) {
            presentationCompleted.Raise();
        }
    });
}

void ShelterController::OnInitialise() {
    if (_loader) {
        _loader->SetProgressValue(1);
        _loader->Hide();
    }
}

// The next visit begins with new groups of zombies, so the unpaid damage to the present ones is saved as if
// it had been paid.
std::shared_ptr<ShelterMiniGameState> ShelterController::GetState() const {
    auto state = std::make_shared<ShelterMiniGameState>();
    for (const Unit& unit : _units.Units()) {
        state->units.states.push_back({unit.Level(), unit.Definition().id});
    }
    state->economy = {_economy.Money() + _runner.UnpaidDamage()};
    state->waves = {_waves.Index(), _waves.HitPointsPercentage()};
    state->lastLeaveAfterOfflineIncomeDate = _income.LastLeave();
    state->totalSecondsSpentInMiniGame = static_cast<float>(_storage.totalSecondsSpentInMiniGame);
    state->shopBuyMode = _shop.BuyMode();
    return state;
}

void ShelterController::SetState(const ShelterMiniGameState& state) {
    for (const ShelterMiniGameState::UnitState& saved : state.units.states) {
        Unit* const unit = _units.Find(saved.id);
        if (Fits(unit && saved.level >= 0, "unit " + saved.id)) {
            unit->SetLevel(saved.level);
        }
    }
    if (Fits(IsAmount(state.economy.money), "money")) {
        _economy.SetMoney(state.economy.money);
    }
    const auto& [index, hitPoints] = state.waves;
    if (Fits(index >= 0 && hitPoints > 0 && hitPoints <= 1, "wave")) {
        _waves.Restore(index, hitPoints);
    }
    if (Fits(state.lastLeaveAfterOfflineIncomeDate > DateTime(), "time of leaving")) {
        _income.SetLastLeave(state.lastLeaveAfterOfflineIncomeDate);
    }
    if (Fits(IsAmount(state.totalSecondsSpentInMiniGame), "time spent")) {
        _storage.totalSecondsSpentInMiniGame = state.totalSecondsSpentInMiniGame;
    }
    if (Fits(state.shopBuyMode >= ShopBuyMode::X1 && state.shopBuyMode <= ShopBuyMode::Max, "buy mode")) {
        _shop.SetBuyMode(state.shopBuyMode);
    }
}

}  // namespace shelter

template<>
Type Describe<shelter::ShelterController>() {
    using namespace shelter;
    return Class<ShelterController>("Shelter.ShelterController")
        .Needs<Lifetime, shell::DefinitionsHolder, persistence::GameDataStorage, UnitsController,
               WavesController, EconomyController, UnitShopController, ShelterOfflineIncome, ShelterRunner,
               Maybe<shell::LoaderController>>();
}
