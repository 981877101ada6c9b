#include "definitions/Collections.h"
#include "definitions/Rewards.h"
#include "economy/FinanceNews.h"
#include "economy/ISaver.h"
#include "economy/LevelsService.h"
#include "economy/TypedProcessor.h"
#include "engine/core/Needs.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace economy {

using namespace definitions;
using namespace world;

namespace {

// What a price and a reward of cards have in common: how many, and whose.
struct ManagersCards {
    template<class T>
    explicit ManagersCards(const T& of) : count(of.countCards), id(of.managerId) {}
    int count;
    std::string id;
};
struct CollectionCards {
    template<class T>
    explicit CollectionCards(const T& of) : count(of.count), id(of.collectionId) {}
    int count;
    int id;
};
struct ItemCards {
    template<class T>
    explicit ItemCards(const T& of) : count(of.count), id(of.itemId) {}
    int count;
    int id;
};

// Cards are counted on the entity that they belong to, which exists even if the player has none.
template<class Owner, class Count, class Cards, class P, class R>
class CardProcessor : public ProcessorOf<P, R> {
public:
    CardProcessor(const EcsWorlds& worlds, const char* owner) : _worlds(worlds), _owner(owner) {}

    void AfterLevelLoaded(Lifetime& level) override {
        Game().Select(All<Owner, Count>()).added.Subscribe(level, [this](const Change&) {
            this->SourceChanged();
        });
    }

protected:
    GameWorld& Game() const { return *_worlds.Game(); }

    virtual void Changed(Entity, int /*by*/) {}

private:
    bool CanPay(const P& price) override {
        const Cards cards(price);
        return CountOf(Find(cards)) >= cards.count;
    }
    Promise<> Pay(const P& price) override {
        AddCards(Cards(price), -1);
        return {};
    }
    void Return(const P& price) override { SetCount(Cards(price), 1); }
    bool HasPlaceFor(const R& reward) override { return Look(Cards(reward)).Alive(); }
    void Grant(const R& reward) override { AddCards(Cards(reward), 1); }
    Promise<std::string> PriceLabel(const P& price) override { return std::to_string(Cards(price).count); }
    Promise<std::string> RewardLabel(const R& reward) override { return std::to_string(Cards(reward).count); }

    void AddCards(const Cards& cards, int sign) { Changed(SetCount(cards, sign), sign * cards.count); }
    Entity SetCount(const Cards& cards, int sign) {
        const Entity owner = Find(cards);
        owner.Replace<Count>(std::max(0, CountOf(owner) + sign * cards.count));
        return owner;
    }

    Entity Look(const Cards& cards) const {
        return FindBy(Game().template Select<Owner>(), &Owner::id, cards.id);
    }
    Entity Find(const Cards& cards) const {
        const Entity owner = Look(cards);
        if (!owner.Alive()) {
            throw std::out_of_range(fmt::format("Dont exist {} entity with id: {}", _owner, cards.id));
        }
        return owner;
    }

    static int CountOf(Entity owner) { return ValueOf<Count>(owner); }

    const EcsWorlds& _worlds;
    const char* _owner;
};

}  // namespace

class ManagersCardFinanceProcessor final
    : public CardProcessor<Manager, CountCards, ManagersCards, ManagersCardPrice, ManagersCardReward> {
public:
    ManagersCardFinanceProcessor(const EcsWorlds& worlds, const LevelsService& levels,
                                 const FinanceNews& news)
        : CardProcessor(worlds, "manager"), _levels(levels), _news(news) {}

private:
    void Changed(Entity manager, int by) override {
        const auto& news = by < 0 ? _news.managersCardsSpent : _news.managersCardsReceived;
        if (news.HasSubscribers()) {
            news.Raise({std::string(NameOf(_levels.CurrentPlacementType())), manager.Get<Manager>().id,
                        std::abs(by), manager.Get<CountCards>().value, _levels.LevelId()});
        }
        if (by > 0) {
            Increase<CollectedCardsCount>(Game(), by);
        }
    }

    const LevelsService& _levels;
    const FinanceNews& _news;
};

// Each time a collection is assembled, the player comes closer to its reward.
class CollectionFinanceProcessor final
    : public CardProcessor<Collection, CollectedCount, CollectionCards, CollectionPrice, CollectionReward> {
public:
    CollectionFinanceProcessor(const EcsWorlds& worlds, ISaver& saver)
        : CardProcessor(worlds, "collection"), _saver(saver) {}

private:
    void Changed(Entity collection, int by) override {
        if (by > 0) {
            Increase<CollectedProgress>(collection, by);
            _saver.Save(true);
        }
    }

    ISaver& _saver;
};

class CollectionItemFinanceProcessor final : public CardProcessor<CollectionItem, CollectedCount, ItemCards,
                                                                  CollectionItemPrice, CollectionItemReward> {
public:
    explicit CollectionItemFinanceProcessor(const EcsWorlds& worlds)
        : CardProcessor(worlds, "collection item") {}
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<ManagersCardFinanceProcessor>() {
    return Class<ManagersCardFinanceProcessor>("Economy.ManagersCardFinanceProcessor")
        .Needs<EcsWorlds, LevelsService, FinanceNews>();
}
template<>
Type Describe<CollectionFinanceProcessor>() {
    return Class<CollectionFinanceProcessor>("Economy.CollectionFinanceProcessor").Needs<EcsWorlds, ISaver>();
}
template<>
Type Describe<CollectionItemFinanceProcessor>() {
    return Class<CollectionItemFinanceProcessor>("Economy.CollectionItemFinanceProcessor").Needs<EcsWorlds>();
}
