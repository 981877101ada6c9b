#include "chests/ChestOpener.h"
#include "economy/IFinanceScreens.h"
#include "economy/ISaver.h"
#include "economy/LevelsService.h"
#include "engine/core/Expect.h"
#include "engine/core/Needs.h"
#include "notices/NoticeMediator.h"
#include "notices/RewardNoticeController.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/SerializationService.h"
#include "shell/ViewContainer.h"
#include "shop/IAPStroberView.h"
#include "ui/IScreens.h"
#include "world/ISaveGate.h"

// Implements what one room needs from another, where calls only have to be passed on.
namespace app {

class Locations final : public economy::ILocations {
public:
    Locations(persistence::SerializationService& saves, persistence::PlayerGlobalsService& globals)
        : _saves(saves), _globals(globals) {}

    std::string LocationToLoad() const override { return _saves.LocationToLoad(); }
    std::string MiniGameToLoad() const override { return _saves.MiniGameToLoad(); }
    std::optional<definitions::SeasonType> SeasonOf(const std::string& location) const override {
        return _globals.SeasonOf(location);
    }
    void KeepSeason(const std::string& location, definitions::SeasonType season) override {
        _globals.KeepSeason(location, season);
    }

private:
    persistence::SerializationService& _saves;
    persistence::PlayerGlobalsService& _globals;
};

class Saving final : public world::ISaveGate, public economy::ISaver {
public:
    Saving(persistence::SerializationService& saves, persistence::PlayerGlobalsService& globals)
        : _saves(saves), _globals(globals) {}

    bool AutoEcsSerialization() const override { return _globals.Data()->autoEcsSerialization; }
    void AllowWriting(bool allowed) override {
        _saves.EnableTag(persistence::SerializationTag::DisableByGameplay, persistence::Operation::Write,
                         allowed);
    }

    void Save(bool needsNotify) override { _saves.Serialize(needsNotify); }
    void SaveWithoutTown(bool needsNotify) override {
        AllowWritingTown(false);
        _saves.Serialize(needsNotify);
        AllowWritingTown(true);
    }
    std::shared_ptr<void> HoldSaves() override {
        return std::make_shared<persistence::SerializationService::Step>(_saves);
    }
    Promise<bool> SaveAll() override { return _saves.SerializeAll(); }
    void RegisterInApp(const definitions::InAppModel& product) override { _globals.RegisterInApp(product); }

private:
    void AllowWritingTown(bool allowed) {
        _saves.EnableTag(persistence::SerializationTag::DisableLocation, persistence::Operation::Write,
                         allowed);
    }

    persistence::SerializationService& _saves;
    persistence::PlayerGlobalsService& _globals;
};

// Finance lives longer than the level whose screens it needs.
class FinanceScreens final : public economy::IFinanceScreens {
public:
    FinanceScreens(Holder<notices::NoticeMediator> mediator, Holder<notices::RewardNoticeController> notices,
                   Holder<chests::ChestOpener> chests, Holder<ui::IScreens> screens,
                   shell::ViewContainer<shop::IAPStroberView> throbber)
        : _mediator(mediator), _notices(notices), _chests(chests), _screens(screens), _throbber(throbber) {}

    Promise<> NotifyInsufficient(definitions::Price price) override {
        return _mediator ? _mediator->Notify(std::move(price)) : Promise<>();
    }
    void ShowPurchaseRunning(bool isRunning) override {
        if (shop::IAPStroberView* const view = _throbber.Get()) {
            view->SetRunning(isRunning);
        }
    }
    Promise<> FarmShown() const override { return _screens ? _screens->FarmShown() : Promise<>(); }
    void QueueNotice(const definitions::Reward& reward) override {
        if (_notices) {
            _notices->AddToQueue(reward);
        }
    }
    Promise<> ShowNotices() override { return _notices ? _notices->DequeAll() : Promise<>(); }

    bool CanOpenChests() const override { return bool(_chests); }
    Promise<> OpenChest(Chest chest, Entity context, definitions::RewardViewOptions options) override {
        Expect(bool(_chests), "A chest is opened in a town.");
        return _chests->Open(std::move(chest), context, options);
    }

private:
    Holder<notices::NoticeMediator> _mediator;
    Holder<notices::RewardNoticeController> _notices;
    Holder<chests::ChestOpener> _chests;
    Holder<ui::IScreens> _screens;
    shell::ViewContainer<shop::IAPStroberView> _throbber;
};

}  // namespace app

template<>
Type Describe<app::Locations>() {
    return Class<app::Locations>("App.Locations")
        .Is<economy::ILocations>()
        .Needs<persistence::SerializationService, persistence::PlayerGlobalsService>();
}
template<>
Type Describe<app::Saving>() {
    return Class<app::Saving>("App.Saving")
        .Is<world::ISaveGate, economy::ISaver>()
        .Needs<persistence::SerializationService, persistence::PlayerGlobalsService>();
}
template<>
Type Describe<app::FinanceScreens>() {
    return Class<app::FinanceScreens>("App.FinanceScreens")
        .Is<economy::IFinanceScreens>()
        .Needs<Holder<notices::NoticeMediator>, Holder<notices::RewardNoticeController>,
               Holder<chests::ChestOpener>, Holder<ui::IScreens>,
               shell::ViewContainer<shop::IAPStroberView>>();
}
