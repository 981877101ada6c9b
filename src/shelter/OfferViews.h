#pragma once

#include "engine/core/Signal.h"
#include "engine/core/Turns.h"
#include "engine/stage/Ref.h"

class Views;

namespace economy {
class IAdsController;
}
namespace persistence {
struct GameDataStorage;
}
namespace shell {
class IAssetProvider;
}

namespace shelter {

class ActiveOfferBonusView;
class OfferViewsController;
class ShelterOfferItemView;
class ShelterView;
class SimpleOfferPopup;
class UnitsController;

// Shows the current offer in its present stage: an icon, a window, or the running bonus.
class OfferViews final : public IInitialise, public ITick {
public:
    OfferViews(Lifetime& scopeLife, ShelterView& view, Views& views, shell::IAssetProvider& assets,
               OfferViewsController& offers, const UnitsController& units, economy::IAdsController& ads,
               const persistence::GameDataStorage& storage)
        : life(scopeLife),
          _view(view),
          _views(views),
          _assets(assets),
          _offers(offers),
          _units(units),
          _ads(ads),
          _storage(storage) {}

    void OnInitialise() override;
    void OnTick(float seconds) override;

    Lifetime& life;

private:
    void ShowStage();
    void ShowOfferView();
    void ShowOfferPopup();
    SimpleOfferPopup& MakePopup() const;
    void ShowBonus();
    void ClosePopup();

    ShelterView& _view;
    Views& _views;
    shell::IAssetProvider& _assets;
    OfferViewsController& _offers;
    const UnitsController& _units;
    economy::IAdsController& _ads;
    const persistence::GameDataStorage& _storage;
    Ref<ShelterOfferItemView> _icon;
    Ref<SimpleOfferPopup> _popup;
    Ref<ActiveOfferBonusView> _bonus;
};

}  // namespace shelter
