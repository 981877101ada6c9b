#include "definitions/Boosters.h"
#include "definitions/Rewards.h"
#include "economy/ISaver.h"
#include "economy/TypedProcessor.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "foundation/TimeFormat.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <stdexcept>

namespace economy {

using namespace definitions;
using namespace world;

class EmptyFinanceProcessor final : public ProcessorOf<FreePrice, EmptyReward> {};

// Costs nothing; its button has a text of its own.
template<class P>
class FreeProcessor : public ProcessorOf<P, FreeReward> {
public:
    FreeProcessor(const Localisation& texts, const char* term) : _texts(texts), _term(term) {}

private:
    bool CanPay(const P&) override { return true; }
    Promise<std::string> PriceLabel(const P&) override { return _texts.Translate(_term); }

    const Localisation& _texts;
    const char* _term;
};

class FreeFinanceProcessor final : public FreeProcessor<FreePrice> {
public:
    explicit FreeFinanceProcessor(const Localisation& texts) : FreeProcessor(texts, "Shop/buy") {}
};

class FreeRewardFinanceProcessor final : public FreeProcessor<RewardPrice> {
public:
    explicit FreeRewardFinanceProcessor(const Localisation& texts) : FreeProcessor(texts, "Reward") {}
};

class BoosterFinanceProcessor final : public ProcessorOf<BoosterPrice, BoosterReward> {
public:
    BoosterFinanceProcessor(const EcsWorlds& worlds, const Localisation& texts)
        : _worlds(worlds), _texts(texts) {}

private:
    bool HasPlaceFor(const BoosterReward& reward) override {
        return Find(reward.boosterModel->viewName).Alive();
    }
    // Each further video restarts the time of the income boost: what was left isn't added.
    void Grant(const BoosterReward& reward) override {
        const BoosterDef& model = *reward.boosterModel;
        const Entity booster = Find(model.viewName);
        if (!booster.Alive()) {
            throw std::out_of_range("Dont exist booster with id " + model.viewName);
        }
        const float duration = model.DurationInSec();
        booster.Replace<Booster>(model.viewName, model.multiplier, duration, model.isMultiplier);
        if (model.isInfinitive) {
            booster.Set<InfinitiveBooster>(true);
            booster.Set<BoosterActive>(true);
        } else {
            booster.Replace<Timer>(duration, duration);
        }
    }

    // Describes the current boost, not what the reward would bring.
    Promise<std::string> RewardLabel(const BoosterReward& reward) override {
        const std::string& name = reward.boosterModel->viewName;
        const Entity entity = Find(name);
        if (!entity.Alive()) {
            LogWarning("Cant find booster " + name + " in entities");
            throw std::out_of_range("Cant find booster " + name);
        }
        const Booster& booster = entity.Get<Booster>();
        return "<sprite=5>" +
               _texts.Translate("BoosterItem", {ToText(booster.value),
                                                foundation::SecondsToWords(booster.duration, _texts)});
    }

    Entity Find(const std::string& viewName) const {
        return FindBy(_worlds.Game()->Select<Booster>(), &Booster::viewId, viewName);
    }

    const EcsWorlds& _worlds;
    const Localisation& _texts;
};

// Grants something for ever, such as a game without advertisements or doubled income. It is saved at once,
// but without the town, which may be in the middle of something.
template<class Flag, class P, class R, bool needsNotify>
class LastingProcessor : public ProcessorOf<P, R> {
public:
    LastingProcessor(const EcsWorlds& worlds, ISaver& saver) : _worlds(worlds), _saver(saver) {}

private:
    void Grant(const R&) override {
        _worlds.Game()->Set<Flag>(true);
        _saver.SaveWithoutTown(needsNotify);
    }

    const EcsWorlds& _worlds;
    ISaver& _saver;
};

class NoAdsFinanceProcessor final : public LastingProcessor<NoAdsPurchased, NoAdsPrice, NoAdsReward, false> {
    using LastingProcessor::LastingProcessor;
};
class OfflineTimeFinanceProcessor final
    : public LastingProcessor<IdleTimeOfferPurchased, OfflineIncomeTimePrice, OfflineIncomeTimeReward, true> {
    using LastingProcessor::LastingProcessor;
};
class DoubleIncomeFinanceProcessor final
    : public LastingProcessor<DoubleIncomeOfferPurchased, DoubleIncomePrice, DoubleIncomeReward, true> {
    using LastingProcessor::LastingProcessor;
};

// Ends the time for which a bonus level is closed after an attempt.
class ResetBonusLevelFinanceProcessor final
    : public ProcessorOf<ResetBonusLevelPrice, ResetBonusLevelReward> {
public:
    explicit ResetBonusLevelFinanceProcessor(const EcsWorlds& worlds) : _worlds(worlds) {}

private:
    // There is nothing to buy once the wait is over.
    bool HasPlaceFor(const ResetBonusLevelReward& reward) override {
        return Find(reward.levelId).Has<GlobalTimer>();
    }
    void Grant(const ResetBonusLevelReward& reward) override {
        const Entity attempt = Find(reward.levelId);
        if (!attempt.Has<GlobalTimer>()) {
            throw Cancelled();
        }
        attempt.Remove<GlobalTimer>();
    }

    Entity Find(int levelId) const {
        return FindBy(_worlds.Game()->Select<BonusLvlAttempt>(), &BonusLvlAttempt::levelId, levelId);
    }

    const EcsWorlds& _worlds;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<EmptyFinanceProcessor>() {
    return Class<EmptyFinanceProcessor>("Economy.EmptyFinanceProcessor");
}
template<>
Type Describe<FreeFinanceProcessor>() {
    return Class<FreeFinanceProcessor>("Economy.FreeFinanceProcessor").Needs<Localisation>();
}
template<>
Type Describe<FreeRewardFinanceProcessor>() {
    return Class<FreeRewardFinanceProcessor>("Economy.FreeRewardFinanceProcessor").Needs<Localisation>();
}
template<>
Type Describe<BoosterFinanceProcessor>() {
    return Class<BoosterFinanceProcessor>("Economy.BoosterFinanceProcessor").Needs<EcsWorlds, Localisation>();
}
template<>
Type Describe<NoAdsFinanceProcessor>() {
    return Class<NoAdsFinanceProcessor>("Economy.NoAdsFinanceProcessor").Needs<EcsWorlds, ISaver>();
}
template<>
Type Describe<OfflineTimeFinanceProcessor>() {
    return Class<OfflineTimeFinanceProcessor>("Economy.OfflineTimeFinanceProcessor")
        .Needs<EcsWorlds, ISaver>();
}
template<>
Type Describe<DoubleIncomeFinanceProcessor>() {
    return Class<DoubleIncomeFinanceProcessor>("Economy.DoubleIncomeFinanceProcessor")
        .Needs<EcsWorlds, ISaver>();
}
template<>
Type Describe<ResetBonusLevelFinanceProcessor>() {
    return Class<ResetBonusLevelFinanceProcessor>("Economy.ResetBonusLevelFinanceProcessor")
        .Needs<EcsWorlds>();
}
