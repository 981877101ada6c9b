#include "shelter/OfferViews.h"

#include "definitions/Shelter.h"
#include "economy/IAdsController.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/OneAtATime.h"
#include "engine/stage/Button.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "persistence/GameDataStorage.h"
#include "shell/CloseableView.h"
#include "shell/IAssetProvider.h"
#include "shelter/AdBonuses.h"
#include "shelter/OfferPopups.h"
#include "shelter/OfferViewsController.h"
#include "shelter/ShelterView.h"
#include "shelter/UnitsController.h"
#include "ui/PaymentButtons.h"

namespace shelter {

using Stage = OfferViewsController::Stage;

namespace {

template<class T>
void DestroyView(const Ref<T>& view) {
    if (view) {
        Destroy(view->Owner());
    }
}

}  // namespace

void OfferViews::OnInitialise() {
    _offers.stageChanged.Subscribe(life, [this] { ShowStage(); });
    _ads.rewardedVideoStateChanged.Subscribe(life, [this](bool isAvailable) {
        if (_popup) {
            _popup->buttons->SetAvailableAds(isAvailable);
        }
    });
}

void OfferViews::OnTick(float) {
    if (_icon) {
        _icon->UpdateLeaveAvailableTime(_offers.IconTimeLeft());
    }
    if (_bonus) {
        _bonus->SetTime(_units.DamageMultiplicationTimeLeft());
    }
}

void OfferViews::ShowStage() {
    DestroyView(_icon);
    DestroyView(_bonus);
    ClosePopup();
    if (_offers.CurrentStage() == Stage::Icon) {
        ShowOfferView();
    } else if (_offers.CurrentStage() == Stage::Window) {
        ShowOfferPopup();
    } else if (_offers.CurrentStage() == Stage::Bonus) {
        ShowBonus();
    }
}

void OfferViews::ShowOfferView() {
    _icon = _views.Instantiate("ShelterOfferItem", *_view.offer).Require<ShelterOfferItemView>();
    _icon->SetIcon(_assets.Picture(_offers.CurrentOffer().Definition().viewName));
    _icon->button->clicked.Subscribe(life, [this] { _offers.ShowOfferPopup(); });
}

void OfferViews::ShowOfferPopup() {
    _popup = MakePopup();
    _popup->Initialize(_offers.CurrentOffer(), _assets);
    _popup->buttons->Show(_storage.isNoAds, _ads.HasVideos());
    _popup->buttons->SetAvailableAds(_ads.IsAvailableAds());
    _popup->closeable->closeClicked.Subscribe(life, [this] { _offers.CloseOfferPopup(); });
    _popup->buttons->clicked.Subscribe(life, OneAtATime([this](ui::Payment) { return _offers.ShowAd(); }));
    _popup->Show();
}

SimpleOfferPopup& OfferViews::MakePopup() const {
    const std::string& address = _offers.CurrentOffer().Definition().viewPrefabAddress;
    Object& made = _views.Instantiate(address, *_view.windows);
    if (SimpleOfferPopup* popup = made.Find<SimpleOfferPopup>()) {
        return *popup;
    }
    LogError("This is no window of an offer: " + address);
    Destroy(made);
    return _views.Instantiate("SimpleOfferPopup", *_view.windows).Require<SimpleOfferPopup>();
}

void OfferViews::ShowBonus() {
    _bonus = _views.Instantiate("ActiveOfferBonus", *_view.activeOffer).Require<ActiveOfferBonusView>();
    _bonus->SetIcon(_assets.Picture(_offers.CurrentOffer().Definition().viewName));
}

void OfferViews::ClosePopup() {
    if (const Ref<SimpleOfferPopup> popup = std::exchange(_popup, nullptr)) {
        popup->Hide().Then(popup->life, [popup] { Destroy(popup->Owner()); });
    }
}

}  // namespace shelter

template<>
Type Describe<shelter::OfferViews>() {
    using namespace shelter;
    return Class<OfferViews>("Shelter.OfferViews")
        .Needs<Lifetime, ShelterView, Views, shell::IAssetProvider, OfferViewsController, UnitsController,
               economy::IAdsController, persistence::GameDataStorage>();
}
