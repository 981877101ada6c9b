#include "definitions/Buildings.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/NoticeModels.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "notices/NoticeParts.h"
#include "notices/NoticeQueue.h"
#include "notices/NoticeRewardScreen.h"
#include "notices/NoticeRewardView.h"
#include "shell/IAssetProvider.h"
#include "ui/GatherFxController.h"

using namespace economy;
using shell::IAssetProvider;
using shell::Sprite;

namespace notices {

// News that brings its own picture and texts, such as the end of the campaign.
class CustomNoticeQueueController final : public BaseRewardNoticeQueueController<CustomNoticeModel> {
public:
    CustomNoticeQueueController(Lifetime& scopeLife, NoticeRewardScreen& window)
        : life(scopeLife), _window(window) {}

    Lifetime& life;

private:
    Promise<> Notify(Lifetime& chain, CustomNoticeModel notice) override {
        if (NoticeRewardView* view = _window.BeginWithSprite(notice.imageName)) {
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

    NoticeRewardScreen& _window;
};

// The earnings of an absence, multiplied for a video or gems. Then the coins fly.
class WelcomeBackRewardQueueController final
    : public BaseRewardNoticeQueueController<WelcomeBackNoticeRewardModel> {
public:
    WelcomeBackRewardQueueController(Lifetime& scopeLife, NoticeRewardScreen& window,
                                     const Localisation& texts, IFinanceProcessor& finance,
                                     ui::GatherFxController& fx, Clock& clock)
        : life(scopeLife), _window(window), _texts(texts), _finance(finance), _fx(fx), _clock(clock) {}

    Lifetime& life;

private:
    static constexpr double delayCurrencyAnim = 2;  // seconds that the coins have before the next notice

    Promise<> Notify(Lifetime& chain, WelcomeBackNoticeRewardModel notice) override {
        const std::string earnings = co_await _finance.GetLabel(
            std::make_shared<definitions::BigSoftCurrencyReward>(notice.summaryBonus));
        if (NoticeRewardView* view = _window.BeginWithSprite("Money_Safe_icon")) {
            view->SetTitle(_texts.Translate("Window/Reward/WelcomeBack/Title"));
            view->SetItemName(
                _texts.Translate("Window/Reward/WelcomeBack/Term", {std::to_string(notice.multiplier)}),
                earnings);
            co_await _window.ShowUntilTapped(chain);
            _window.Hide();
            _fx.PlayCurrencyGatherFx(definitions::Counter::Coins, view->Owner(), 60,
                                     notice.summaryBonus.ToDouble());
            co_await _clock.Real(delayCurrencyAnim);
        }
    }

    NoticeRewardScreen& _window;
    const Localisation& _texts;
    IFinanceProcessor& _finance;
    ui::GatherFxController& _fx;
    Clock& _clock;
};

// The boost of all income that a video has brought.
class AdsBoosterRewardQueueController final
    : public BaseRewardNoticeQueueController<AdsBoosterNoticeRewardModel> {
public:
    AdsBoosterRewardQueueController(NoticeRewardScreen& window, const Localisation& texts)
        : _window(window), _texts(texts) {}

private:
    Promise<> Notify(Lifetime& chain, AdsBoosterNoticeRewardModel notice) override {
        _window.Begin().SetItemName(_texts.Translate("Window/Reward/AdsBooster/Term"), "");
        _window.Spawn<AdsBoostNoticeView>("AdsBoostNotice").SetMultiplier(notice.multiplier);
        return _window.ShowUntilTapped(chain);
    }

    NoticeRewardScreen& _window;
    const Localisation& _texts;
};

// The notice of a farm that was just built.
class BuildingRewardQueueController final
    : public BaseRewardNoticeQueueController<const definitions::BaseBuildingModel*> {
public:
    BuildingRewardQueueController(NoticeRewardScreen& window, const Localisation& texts)
        : _window(window), _texts(texts) {}

private:
    Promise<> Notify(Lifetime& chain, const definitions::BaseBuildingModel* building) override {
        NoticeRewardView* view = _window.BeginWithSprite(building->viewName);
        if (!view) {
            return {};
        }
        view->SetTitle(_texts.Translate("Window/Reward/NewBuilding/Title"));
        view->SetItemName(
            _texts.Translate("Window/Reward/NewBuilding/Term", {_texts.Translate(building->nameTerm)}), "");
        return _window.ShowUntilTapped(chain);
    }

    NoticeRewardScreen& _window;
    const Localisation& _texts;
};

// The notice that a farm was given levels as a present: its picture, and how many.
class ExtraBuildingLevelsRewardQueueController final
    : public BaseRewardNoticeQueueController<ExtraBuildingLevelNoticeRewardModel> {
public:
    ExtraBuildingLevelsRewardQueueController(NoticeRewardScreen& window, IAssetProvider& assets,
                                             const Localisation& texts)
        : _window(window), _assets(assets), _texts(texts) {}

private:
    Promise<> Notify(Lifetime& chain, ExtraBuildingLevelNoticeRewardModel notice) override {
        const auto sprite = _assets.Load<Sprite>(notice.buildingModel->viewName);
        if (!sprite) {
            return {};
        }
        NoticeRewardView& view = _window.Begin();
        view.SetTitle(_texts.Translate("Window/Reward/ExtraBuildingLevels/Title"));
        view.SetItemName(_texts.Translate("Window/Reward/ExtraBuildingLevels/Term"), "");
        auto& part = _window.Spawn<ExtraBuildingLevelNoticeView>("ExtraBuildingLevelNotice");
        part.SetExtraLevelText("+" + std::to_string(notice.countLevels));
        part.SetBuildingImage(sprite->picture);
        return _window.ShowUntilTapped(chain);
    }

    NoticeRewardScreen& _window;
    IAssetProvider& _assets;
    const Localisation& _texts;
};

}  // namespace notices

using namespace notices;

template<>
Type Describe<CustomNoticeQueueController>() {
    return Class<CustomNoticeQueueController>("Notices.CustomNoticeQueueController")
        .Needs<Lifetime, NoticeRewardScreen>();
}
template<>
Type Describe<WelcomeBackRewardQueueController>() {
    return Class<WelcomeBackRewardQueueController>("Notices.WelcomeBackRewardQueueController")
        .Needs<Lifetime, NoticeRewardScreen, Localisation, IFinanceProcessor, ui::GatherFxController,
               Clock>();
}
template<>
Type Describe<AdsBoosterRewardQueueController>() {
    return Class<AdsBoosterRewardQueueController>("Notices.AdsBoosterRewardQueueController")
        .Needs<NoticeRewardScreen, Localisation>();
}
template<>
Type Describe<BuildingRewardQueueController>() {
    return Class<BuildingRewardQueueController>("Notices.BuildingRewardQueueController")
        .Needs<NoticeRewardScreen, Localisation>();
}
template<>
Type Describe<ExtraBuildingLevelsRewardQueueController>() {
    return Class<ExtraBuildingLevelsRewardQueueController>("Notices.ExtraBuildingLevelsRewardQueueController")
        .Needs<NoticeRewardScreen, IAssetProvider, Localisation>();
}
