#include "definitions/Buildings.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/NoticeModels.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "shell/IAssetProvider.h"
#include "shop/NoticeQueue.h"
#include "shop/NoticeWindow.h"
#include "ui/GatherFxController.h"
#include "ui/NoticeParts.h"
#include "ui/NoticeRewardView.h"

using namespace economy;
using shell::IAssetProvider;
using shell::Sprite;

namespace shop {

class CustomNoticeQueueController final : public BaseRewardNoticeQueueController<CustomNoticeModel> {
public:
    CustomNoticeQueueController(Lifetime& scopeLife, NoticeWindow& window)
        : life(scopeLife), _window(window) {}

    Lifetime& life;

private:
    Promise<> Notify(Lifetime& chain, CustomNoticeModel notice) override {
        if (ui::NoticeRewardView* view = _window.BeginWithSprite(notice.imageName)) {
            view->SetTitle(notice.title);
            if (!notice.name.empty()) {
                view->SetItemName(notice.name, notice.desc);
            }
            co_await _window.ShowUntilTapped(chain);
        }
        if (notice.onComplete) {
            notice.onComplete();
        }
    }

    NoticeWindow& _window;
};

class WelcomeBackRewardQueueController final
    : public BaseRewardNoticeQueueController<WelcomeBackNoticeRewardModel> {
public:
    WelcomeBackRewardQueueController(Lifetime& scopeLife, NoticeWindow& window, const Localisation& texts,
                                     IFinanceProcessor& finance, ui::GatherFxController& fx, Clock& clock)
        : life(scopeLife), _window(window), _texts(texts), _finance(finance), _fx(fx), _clock(clock) {}

    Lifetime& life;

private:
    static constexpr double delayCurrencyAnim = 2;

    Promise<> Notify(Lifetime& chain, WelcomeBackNoticeRewardModel notice) override {
        const std::string earnings = co_await _finance.GetLabel(
            std::make_shared<definitions::BigSoftCurrencyReward>(notice.summaryBonus));
        if (ui::NoticeRewardView* view = _window.BeginWithSprite("Money_Safe_icon")) {
            view->SetTitle(_texts.Translate("Window/Reward/WelcomeBack/Title"));
            view->SetItemName(
                _texts.Translate("Window/Reward/WelcomeBack/Term", {std::to_string(notice.multiplier)}),
                earnings);
            co_await _window.ShowUntilTapped(chain);
            _window.Hide();
            _fx.PlayCurrencyGatherFx<ui::SoftCurrencyView>(view->Owner(), 60);
            co_await _clock.Real(delayCurrencyAnim);
        }
    }

    NoticeWindow& _window;
    const Localisation& _texts;
    IFinanceProcessor& _finance;
    ui::GatherFxController& _fx;
    Clock& _clock;
};

class AdsBoosterRewardQueueController final
    : public BaseRewardNoticeQueueController<AdsBoosterNoticeRewardModel> {
public:
    AdsBoosterRewardQueueController(NoticeWindow& window, const Localisation& texts)
        : _window(window), _texts(texts) {}

private:
    Promise<> Notify(Lifetime& chain, AdsBoosterNoticeRewardModel notice) override {
        _window.Begin().SetItemName(_texts.Translate("Window/Reward/AdsBooster/Term"), "");
        _window.Spawn<ui::AdsBoostNoticeView>("AdsBoostNotice").SetMultiplier(notice.multiplier);
        return _window.ShowUntilTapped(chain);
    }

    NoticeWindow& _window;
    const Localisation& _texts;
};

class BuildingRewardQueueController final
    : public BaseRewardNoticeQueueController<const definitions::BaseBuildingModel*> {
public:
    BuildingRewardQueueController(NoticeWindow& window, const Localisation& texts)
        : _window(window), _texts(texts) {}

private:
    Promise<> Notify(Lifetime& chain, const definitions::BaseBuildingModel* building) override {
        ui::NoticeRewardView* view = _window.BeginWithSprite(building->viewName);
        if (!view) {
            return {};
        }
        view->SetTitle(_texts.Translate("Window/Reward/NewBuilding/Title"));
        view->SetItemName(
            _texts.Translate("Window/Reward/NewBuilding/Term", {_texts.Translate(building->nameTerm)}), "");
        return _window.ShowUntilTapped(chain);
    }

    NoticeWindow& _window;
    const Localisation& _texts;
};

class ExtraBuildingLevelsRewardQueueController final
    : public BaseRewardNoticeQueueController<ExtraBuildingLevelNoticeRewardModel> {
public:
    ExtraBuildingLevelsRewardQueueController(NoticeWindow& window, IAssetProvider& assets,
                                             const Localisation& texts)
        : _window(window), _assets(assets), _texts(texts) {}

private:
    Promise<> Notify(Lifetime& chain, ExtraBuildingLevelNoticeRewardModel notice) override {
        const auto sprite = _assets.Load<Sprite>(notice.buildingModel->viewName);
        if (!sprite) {
            return {};
        }
        ui::NoticeRewardView& view = _window.Begin();
        view.SetTitle(_texts.Translate("Window/Reward/ExtraBuildingLevels/Title"));
        view.SetItemName(_texts.Translate("Window/Reward/ExtraBuildingLevels/Term"), "");
        auto& part = _window.Spawn<ui::ExtraBuildingLevelNoticeView>("ExtraBuildingLevelNotice");
        part.SetExtraLevelText("+" + std::to_string(notice.countLevels));
        part.SetBuildingImage(sprite->picture);
        return _window.ShowUntilTapped(chain);
    }

    NoticeWindow& _window;
    IAssetProvider& _assets;
    const Localisation& _texts;
};

}  // namespace shop

using namespace shop;

template<>
Type Describe<CustomNoticeQueueController>() {
    return Class<CustomNoticeQueueController>("Shop.CustomNoticeQueueController")
        .Needs<Lifetime, NoticeWindow>();
}
template<>
Type Describe<WelcomeBackRewardQueueController>() {
    return Class<WelcomeBackRewardQueueController>("Shop.WelcomeBackRewardQueueController")
        .Needs<Lifetime, NoticeWindow, Localisation, IFinanceProcessor, ui::GatherFxController, Clock>();
}
template<>
Type Describe<AdsBoosterRewardQueueController>() {
    return Class<AdsBoosterRewardQueueController>("Shop.AdsBoosterRewardQueueController")
        .Needs<NoticeWindow, Localisation>();
}
template<>
Type Describe<BuildingRewardQueueController>() {
    return Class<BuildingRewardQueueController>("Shop.BuildingRewardQueueController")
        .Needs<NoticeWindow, Localisation>();
}
template<>
Type Describe<ExtraBuildingLevelsRewardQueueController>() {
    return Class<ExtraBuildingLevelsRewardQueueController>("Shop.ExtraBuildingLevelsRewardQueueController")
        .Needs<NoticeWindow, IAssetProvider, Localisation>();
}
