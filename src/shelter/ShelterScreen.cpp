#include "shelter/ShelterScreen.h"

#include "definitions/Shelter.h"
#include "economy/IAdsController.h"
#include "engine/core/DateTime.h"
#include "engine/core/Needs.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/Sounds.h"
#include "engine/stage/Button.h"
#include "engine/stage/Stage.h"
#include "persistence/GameDataStorage.h"
#include "shell/DefinitionsHolder.h"
#include "shelter/CounterViews.h"
#include "shelter/EconomyController.h"
#include "shelter/ExitMiniGameWindow.h"
#include "shelter/OfflineIncomePopup.h"
#include "shelter/ShelterOfflineIncome.h"
#include "shelter/ShelterView.h"
#include "shelter/UnitShopController.h"
#include "shelter/UnitUiView.h"
#include "shelter/UnitsController.h"
#include "shelter/WaveViews.h"
#include "shelter/WavesController.h"
#include "ui/PaymentButtons.h"

#include <utility>

namespace shelter {

void ShelterScreen::OnInitialise() {
    BindRows();
    ShopBuyModeView& mode = *_view.buyMode;
    mode.switchButton->clicked.Subscribe(life, [this] { _shop.SwitchBuyMode(); });
    _shop.buyModeChanged.Subscribe(life, [this, &mode] { mode.Show(_shop.BuyMode()); });
    mode.Show(_shop.BuyMode());
    _waves.indexChanged.Subscribe(life, [this] { ShowWave(); });
    _view.presentation->resumeButton->clicked.Subscribe(
        life, [this] { ShowWave(); });  // the explanation covered it
    ShowWave();
    _economy.changed.Subscribe(life, [this] { _areUnitsOutdated = true; });
    _shop.buyModeChanged.Subscribe(life, [this] { _areUnitsOutdated = true; });
    _units.unitsDamageChanged.Subscribe(life, [this] { _areUnitsOutdated = true; });
    OnTick(0);
}

void ShelterScreen::BindRows() {
    _view.units->UpdateViews(_units, _views);
    auto unit = _units.Units().begin();
    for (const Ref<UnitUiView>& row : _view.units->Rows()) {
        row->BuyButton().pressed.Subscribe(life, [this, &sold = *unit] { Buy(sold); });
        ++unit;
    }
}

void ShelterScreen::Buy(Unit& unit) {
    if (_shop.CountUnitAvailableLevels(unit) > 0) {
        _shop.BuyUnitLevels(unit);
        _view.Owner().OnStage().sounds->Play("upgrade");
    }
}

void ShelterScreen::ShowWave() {
    _view.waves->SetCurrentIndex(_waves.Index());
    _view.waveLabel->Show(_waves.Index());
}

void ShelterScreen::OnTick(float) {
    _view.economy->Show(_economy.Money());
    for (EconomyView* beforeWindow : _view.windows->FindAllInChildren<EconomyView>()) {
        beforeWindow->Show(_economy.Money());
    }
    _view.damage->Show(_units);
    _view.hitPoints->Show(_waves);
    if (std::exchange(_areUnitsOutdated, false)) {
        ShowUnits();
    }
}

void ShelterScreen::ShowUnits() {
    for (const Ref<UnitUiView>& row : _view.units->Rows()) {
        row->Show(_shop);
    }
}

OfflineIncomeScreen::OfflineIncomeScreen(Lifetime& scopeLife, ShelterView& view,
                                         const shell::DefinitionsHolder& definitions,
                                         ShelterOfflineIncome& income, economy::IAdsController& ads,
                                         const persistence::GameDataStorage& storage)
    : life(scopeLife),
      _view(view),
      _definition(definitions.Get<definitions::ShelterMiniGameDef>().offlineIncomeDef),
      _income(income),
      _ads(ads),
      _storage(storage) {}

void OfflineIncomeScreen::OnInitialise() {
    OfflineIncomePopup& popup = *_view.offlineIncome;
    popup.receiveButton->clicked.Subscribe(life, [this] { _income.ReceiveCachedReward(); });
    popup.buttons->clicked.Subscribe(
        life, OneAtATime([this](ui::Payment) { return _income.ReceiveCachedRewardWithAd(); }));
    _ads.rewardedVideoStateChanged.Subscribe(
        life, [&popup](bool isAvailable) { popup.buttons->SetAvailableAds(isAvailable); });
    _income.offerChanged.Subscribe(life, [this] { ShowOffer(); });
    ShowOffer();
}

void OfflineIncomeScreen::ShowOffer() {
    OfflineIncomePopup& popup = *_view.offlineIncome;
    if (_income.SecondsOffered() == 0) {
        popup.Hide();
        return;
    }
    popup.SetViewData(_income.SecondsOffered() / Duration::secondsInHour, _definition.maxHours,
                      _income.RewardVolume());
    popup.SetVideoMultiplier(_definition.rewardWithAdMultiplier);
    popup.buttons->Show(_storage.isNoAds, _ads.HasVideos());
    popup.buttons->SetAvailableAds(_ads.IsAvailableAds());
    popup.Show();
}

}  // namespace shelter

template<>
Type Describe<shelter::ShelterScreen>() {
    using namespace shelter;
    return Class<ShelterScreen>("Shelter.ShelterScreen")
        .Needs<Lifetime, ShelterView, Views, UnitsController, WavesController, EconomyController,
               UnitShopController>();
}
template<>
Type Describe<shelter::OfflineIncomeScreen>() {
    using namespace shelter;
    return Class<OfflineIncomeScreen>("Shelter.OfflineIncomeScreen")
        .Needs<Lifetime, ShelterView, shell::DefinitionsHolder, ShelterOfflineIncome, economy::IAdsController,
               persistence::GameDataStorage>();
}
