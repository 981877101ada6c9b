#include "engine/core/Expect.h"
#include "engine/core/Failure.h"
#include "engine/core/Scope.h"
#include "engine/core/Signal.h"

#include <gmock/gmock.h>

#include <optional>

// A market: the purse and the bank are there all the time, the shop only in its level.
namespace toy {

std::string heard;

class IPrice {
public:
    virtual ~IPrice() = default;
    virtual int Coins() const = 0;
};
class CoinPrice final : public IPrice {
    int Coins() const override { return 1; }
};
class GemPrice final : public IPrice {
    int Coins() const override { return 100; }
};

class Purse final : public IDispose {
public:
    ~Purse() override { heard += "purse gone; "; }
    void OnDispose() override { heard += "purse closed; "; }
    int coins = 150;
};

enum class Side { Left, Right };
struct Shelf {  // stands in the scene
    Lifetime life;
};

class Shop;
class Clerk final : public IInitialise, public IDispose {
public:
    Clerk(Purse& purse, Later<Shop> shop) : _purse(purse), _shop(shop) {}
    ~Clerk() override { heard += "clerk gone; "; }
    void OnInitialise() override;
    void OnDispose() override { heard += "clerk leaves; "; }

private:
    Purse& _purse;
    Later<Shop> _shop;
};

class Shop final : public ITick, public IDispose {
public:
    Shop(Lifetime& life, Clerk&, Every<IPrice> allPrices, Maybe<Shelf> anyShelf,
         Named<Shelf, Side::Right> right)
        : prices(allPrices), unnamed(anyShelf), shelf(right) {
        _bell.Subscribe(life, [] { heard += "ring; "; });
    }
    ~Shop() override { heard += "shop gone; "; }
    void OnTick(float) override { _bell.Raise(); }
    void OnDispose() override {
        _bell.Raise();  // nobody hears it any more
        heard += "shop closes; ";
    }

    Every<IPrice> prices;
    Maybe<Shelf> unnamed;
    Named<Shelf, Side::Right> shelf;

private:
    Signal<> _bell;
};

void Clerk::OnInitialise() {
    for (const IPrice* price : _shop->prices) {
        _purse.coins -= price->Coins();
        heard += std::to_string(_purse.coins) + " left; ";
    }
}

struct Bank {
    explicit Bank(Holder<Shop> openShop) : shop(openShop) {}
    Holder<Shop> shop;
};

struct Map {
    std::unique_ptr<Scope> level;
};

struct Thief final : ITick {
    explicit Thief(Scope& scope) : level(scope) {}
    void OnTick(float) override { level.End(); }
    Scope& level;
};

struct Sleeper final : IInitialise {
    void OnInitialise() override { Fail("I overslept."); }
};

class Camera;
struct Lonely final : ITick {
    explicit Lonely(Camera&) {}
    void OnTick(float) override {}
};
struct Egg;
struct Hen {
    explicit Hen(Egg&) {}
};
struct Egg {
    explicit Egg(Hen&) {}
};
struct Buyer {
    explicit Buyer(IPrice&) {}
};

}  // namespace toy

using namespace toy;

template<>
Type Describe<CoinPrice>() {
    return Class<CoinPrice>("Toy.CoinPrice").Is<IPrice>();
}
template<>
Type Describe<GemPrice>() {
    return Class<GemPrice>("Toy.GemPrice").Is<IPrice>();
}
template<>
Type Describe<Purse>() {
    return Class<Purse>("Toy.Purse");
}
template<>
Type Describe<Clerk>() {
    return Class<Clerk>("Toy.Clerk").Needs<Purse, Later<Shop>>();
}
template<>
Type Describe<Shop>() {
    return Class<Shop>("Toy.Shop")
        .Needs<Lifetime, Clerk, Every<IPrice>, Maybe<Shelf>, Named<Shelf, Side::Right>>();
}
template<>
Type Describe<Bank>() {
    return Class<Bank>("Toy.Bank").Needs<Holder<Shop>>();
}
template<>
Type Describe<Map>() {
    return Class<Map>("Toy.Map");
}
template<>
Type Describe<Thief>() {
    return Class<Thief>("Toy.Thief").Needs<Scope>();
}
template<>
Type Describe<Sleeper>() {
    return Class<Sleeper>("Toy.Sleeper");
}
template<>
Type Describe<Lonely>() {
    return Class<Lonely>("Toy.Lonely").Needs<Camera>();
}
template<>
Type Describe<Hen>() {
    return Class<Hen>("Toy.Hen").Needs<Egg>();
}
template<>
Type Describe<Egg>() {
    return Class<Egg>("Toy.Egg").Needs<Hen>();
}
template<>
Type Describe<Buyer>() {
    return Class<Buyer>("Toy.Buyer").Needs<IPrice>();
}

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ScopeTest : public testing::Test {
protected:
    ScopeTest() { heard.clear(); }

    void OpenShop() {
        application.Add<Purse, CoinPrice, Bank>();
        level.Add<Shop, Clerk, GemPrice>().Give(left, Side::Left).Give(right, Side::Right);
    }

    Shelf left;
    Shelf right;
    Scope application{"application"};
    Scope level{"level", &application};
};

TEST_F(ScopeTest, MakesAndConnectsObjectsThenEndsTheYoungestFirst) {
    OpenShop();
    EXPECT_THAT(application.Check(), IsEmpty());
    EXPECT_THAT(level.Check(), IsEmpty());
    application.Start();
    const Bank& bank = application.Get<Bank>();
    EXPECT_FALSE(bank.shop);

    level.Start();
    EXPECT_EQ(heard, "149 left; 49 left; ");  // outer scopes first
    Shop& shop = level.Get<Shop>();
    EXPECT_EQ(bank.shop.Get(), &shop);
    EXPECT_EQ(&*shop.shelf, &right);
    EXPECT_FALSE(shop.unnamed);
    EXPECT_NE(level.Make<GemPrice>().get(), &level.Get<GemPrice>());
    heard.clear();
    level.Tick(0);
    level.End();
    EXPECT_FALSE(bank.shop);
    EXPECT_EQ(heard, "ring; shop closes; clerk leaves; shop gone; clerk gone; ");
}

TEST_F(ScopeTest, ALevelEndsBeforeTheApplicationThatOwnsIt) {
    application.Add<Map, Purse>();
    Map& map = application.Get<Map>();
    map.level = std::make_unique<Scope>("island", &application);
    map.level->Add<Shop, Clerk>().Give(right, Side::Right);
    map.level->Start();
    application.End();
    EXPECT_THAT(heard, testing::EndsWith("clerk gone; purse closed; purse gone; "));
}

TEST_F(ScopeTest, ForgetsAGivenObjectWhenItsLifeEnds) {
    std::optional<Shelf> first(std::in_place);
    std::optional<Shelf> second(std::in_place);
    level.Give(*first).Give(*second);
    const Holder<Shelf> shelf(application);
    EXPECT_EQ(Every<Shelf>(level).size(), 2);
    EXPECT_THROW(level.Get<Shelf>(), Fault);

    first.reset();
    level.Start();
    EXPECT_EQ(shelf.Get(), &*second);
    second.reset();
    EXPECT_FALSE(shelf);
    EXPECT_FALSE(Maybe<Shelf>(level));
}

TEST_F(ScopeTest, AHolderOfAnInterfaceFindsTheOneThatImplementsIt) {
    const Holder<IPrice> price(application);
    level.Add<GemPrice>().Start();
    EXPECT_EQ(price->Coins(), 100);
    level.End();
    EXPECT_FALSE(price);

    Scope unclear("unclear", &application);
    unclear.Add<CoinPrice, GemPrice>();
    EXPECT_THAT(unclear.Check(), ElementsAre("A Holder<> needs toy::IPrice, which could be Toy.CoinPrice or "
                                             "Toy.GemPrice in unclear"));
    EXPECT_THROW(unclear.Start(), Fault);
}

TEST_F(ScopeTest, ATickThatFailsOrEndsItsScopeStopsNobody) {
    OpenShop();
    Scope night("night", &level);
    night.Add<Thief, Shop>();
    night.Start();
    heard.clear();
    std::string failed;
    SetFailureHook([&](const Failure& failure) { failed += failure.where; });
    night.Tick(0);
    SetFailureHook({});
    EXPECT_EQ(failed, "Toy.Thief");
    EXPECT_EQ(heard, "ring; ");
}

TEST_F(ScopeTest, CheckNamesMissingAndAmbiguousNeedsAndCycles) {
    application.Add<CoinPrice, GemPrice>();
    level.Add<Lonely, Hen, Egg, Buyer, Shop, Clerk, Purse>();
    EXPECT_THAT(
        level.Check(),
        ElementsAre("Toy.Lonely needs toy::Camera, which nobody provides in level",
                    "Toy.Hen > Toy.Egg > Toy.Hen",
                    "Toy.Buyer needs toy::IPrice, which could be Toy.CoinPrice or Toy.GemPrice in "
                    "application",
                    "Toy.Shop needs Named<toy::Shelf, toy::Side::Right>, which nobody provides in level"));
    EXPECT_THAT([&] { level.Get<Hen>(); },
                testing::ThrowsMessage<Fault>(
                    "Toy.Hen > Toy.Egg > Toy.Hen: one of them has to take the next as Later<>."));
    EXPECT_THAT(
        [&] { level.Get<Lonely>(); },
        testing::ThrowsMessage<Fault>("Toy.Lonely needs toy::Camera, which nobody provides in level"));
}

TEST_F(ScopeTest, CheckIsQuickHoweverManyWaysLeadToAClass) {
    std::vector<Type> ladder(60);
    for (std::size_t i = 0; i < ladder.size(); ++i) {
        ladder[i].id = &ladder[i];
        ladder[i].make = [](Scope*) { return std::shared_ptr<void>(); };
        for (std::size_t below = i < 2 ? 0 : i - 2; below < i; ++below) {
            ladder[i].needs.push_back({Need::Kind::One, ladder[below].id, "Rung"});
        }
        level.Add(TypeList().Add(ladder[i]));
    }
    EXPECT_THAT(level.Check(), IsEmpty());
}

TEST_F(ScopeTest, AFailedStartLeavesNothingBehind) {
    application.Add<Purse, Lonely>();
    EXPECT_THROW(application.Start(), Fault);
    EXPECT_EQ(heard, "purse closed; purse gone; ");
    EXPECT_TRUE(level.life.Ended());

    heard.clear();
    Scope morning("morning");
    morning.Add<Purse, Sleeper>();
    EXPECT_THROW(morning.Start(), Fault);
    EXPECT_EQ(heard, "purse closed; purse gone; ");
}

}  // namespace
