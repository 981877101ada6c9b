#pragma once

#include "economy/IFinanceProcessor.h"
#include "engine/core/Needs.h"
#include "engine/core/Phase.h"

#include <span>
#include <typeindex>
#include <vector>

class Localisation;

namespace definitions {
struct PackReward;
}

namespace world {
class EcsWorlds;
}

namespace economy {

class IFinanceScreens;
class ISaver;
class TypedProcessor;

// Finds the processor that takes a price or grants a reward, and does what all of them have in common:
// checking that the player can pay, notices, packs and chests.
class FinanceProcessor final : public IFinanceProcessor {
public:
    FinanceProcessor(Scope& application, const world::EcsWorlds& worlds, const Localisation& texts,
                     ISaver& saver, Maybe<IFinanceScreens> screens);
    Lifetime& life;

    bool IsPurchaseProcessing() const override { return _running > 0; }
    void AfterLevelLoaded() override;
    void BeforeLevelUnloaded() override;

    bool IsEnough(const definitions::Price& price) override;
    void SubscribeEnoughChanged(Lifetime& life, const definitions::Price& price,
                                Callback<void(bool)> listener) override;

    // Takes all the prices or none; the caller then grants the reward, if there is one. Fails with an
    // InsufficientlyException once the player has seen the notice that they can't pay. Takes nothing if the
    // reward can't be granted here.
    Promise<> PayFor(std::vector<definitions::Price> prices, definitions::Reward bought);

    // Gives back the prices of a failed purchase, as if they had never been paid. A video stays watched.
    void PutBack(std::span<const definitions::Price> prices);

    using IFinanceProcessor::Process;
    Promise<> Process(definitions::Reward reward, Entity context,
                      definitions::RewardViewOptions options) override;

    // The two halves of Process. When Give returns, the player has all of the reward that could be granted;
    // when it throws, nothing of it. The promise waits until the player has left the chests.
    Promise<> Give(definitions::Reward reward, Entity context, definitions::RewardViewOptions options);
    Promise<> ShowNotices();

    Lifetime& Town() { return _level.Running() ? _level.Life() : life; }  // ends when the level does

    // The same reward, fixed at what it is worth now, even if it is given later.
    definitions::Reward AsGivenNow(definitions::Reward reward) const;

    // False for an unknown kind of reward, for one that belongs to something that isn't in this town, and for
    // chests while no screen can open them.
    bool CanGrant(const definitions::Reward& reward) const;

    Promise<std::string> GetLabel(definitions::Price price) override;
    Promise<std::string> GetLabel(definitions::Reward reward) override;

private:
    struct Handled {
        std::type_index exact;
        TypedProcessor* processor;
    };

    TypedProcessor* Find(const std::type_info& exact) const;
    template<class T>
    TypedProcessor* Find(const std::shared_ptr<const T>& priceOrReward) const {
        const T* object = priceOrReward.get();
        return object ? Find(typeid(*object)) : nullptr;
    }
    TypedProcessor* PayerOf(const definitions::Price& price) const;
    TypedProcessor& GranterOf(const definitions::Reward& reward) const;

    // The first price that the player can't pay; then nothing was taken. Null when all are paid.
    Promise<definitions::Price> PayAll(std::vector<definitions::Price> prices, definitions::Reward bought);
    Promise<> Pay(definitions::Price price, definitions::Reward bought);
    void Grant(definitions::Reward& reward);  // and notes in the reward what it brings
    void GrantOne(definitions::Reward reward, definitions::RewardViewOptions options);
    void GrantPack(const definitions::PackReward& pack);  // without a chest
    Promise<> OpenEach(const definitions::RewardList& chests, Entity context,
                       definitions::RewardViewOptions options);

    const world::EcsWorlds& _worlds;
    const Localisation& _texts;
    ISaver& _saver;
    Maybe<IFinanceScreens> _screens;
    std::vector<Handled> _handled;             // in the order of the table
    std::vector<TypedProcessor*> _processors;  // each once
    Phase _level;
    int _running = 0;  // payments
};

}  // namespace economy
