#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "economy/IAdsController.h"
#include "economy/TypedProcessor.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

namespace economy {

using namespace definitions;
using namespace world;

// The player pays by watching a video, but needn't after buying the game without advertisements.
class RewardedVideoFinanceProcessor final : public ProcessorOf<RewardedVideoPrice, RewardedVideoReward> {
public:
    RewardedVideoFinanceProcessor(Lifetime& scopeLife, const EcsWorlds& worlds, const Localisation& texts,
                                  Clock& clock, Maybe<IAdsController> ads)
        : life(scopeLife), _worlds(worlds), _texts(texts), _clock(clock), _ads(ads) {}

    Lifetime& life;

    // A video that never reports its end must not keep the game waiting for ever.
    Promise<> BusyWith(Promise<> payment) override { co_await Any(payment, _clock.Real(longestVideo)); }

    // The level doesn't wait for the advertising, which may never be ready.
    void AfterLevelLoaded(Lifetime& level) override {
        _worlds.Game()->Select<NoAdsPurchased>().added.Subscribe(level,
                                                                 [this](const Change&) { SourceChanged(); });
        if (_ads) {
            _ads->rewardedVideoStateChanged.Subscribe(level, [this](bool) { SourceChanged(); });
            _ads->Initialize();
        }
    }

private:
    bool NeedsNoAds() const { return _worlds.Game()->Has<NoAdsPurchased>(); }

    // While no video is available, the buttons that ask for one are grey.
    bool CanPay(const RewardedVideoPrice&) override {
        return NeedsNoAds() || (_ads && _ads->IsAvailableAds());
    }
    Promise<> Pay(const RewardedVideoPrice& price) override {
        return NeedsNoAds() ? Promise<>() : Watch(price.idPlace);
    }
    Promise<std::string> PriceLabel(const RewardedVideoPrice&) override {
        const bool needsNone = _worlds.Game() && NeedsNoAds();
        return needsNone ? " " + _texts.Translate("Shop/NoAds/Activate")
                         : "<sprite name=ads> " + _texts.Translate("Shop/Free");
    }

    Promise<> Watch(std::string idPlace) {
        _ads->SetPlaceId(idPlace);
        co_await _ads->ShowRewardedAd();
        GameWorld* game = _worlds.Game();
        if (!game) {
            throw Cancelled();  // the town has been left, so nothing can be granted
        }
        Increase<CountShowedAds>(*game, 1);
        if (idPlace != welcomeBackAdsPlace) {  // which doesn't count for quests
            Increase<QuestAdViewsCount>(*game, 1);
        }
    }

    const EcsWorlds& _worlds;
    const Localisation& _texts;
    Clock& _clock;
    Maybe<IAdsController> _ads;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<RewardedVideoFinanceProcessor>() {
    return Class<RewardedVideoFinanceProcessor>("Economy.RewardedVideoFinanceProcessor")
        .Needs<Lifetime, EcsWorlds, Localisation, Clock, Maybe<IAdsController>>();
}
