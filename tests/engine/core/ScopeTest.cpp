#include "engine/core/Expect.h"
#include "engine/core/Scope.h"
#include "engine/core/Signal.h"

#include <gmock/gmock.h>

namespace toy {

std::string heard;

class IPrice {
public:
    virtual ~IPrice() = default;
    virtual int Coins() const = 0;
};
class CoinPrice final : public IPrice {
public:
    int Coins() const override { return 1; }
};
class GemPrice final : public IPrice {
public:
    int Coins() const override { return 100; }
};

class Purse final : public IDispose {
public:
    int coins = 150;
    void OnDispose() override { heard += "purse disposed; "; }
    ~Purse() override { heard += "purse gone; "; }
};

class Notices final : public IInitialise {
public:
    void OnInitialise() override { heard += "notices begin; "; }
};

class Shop;
class Cashier final {
public:
    Cashier(Purse& purse, Later<Shop> shop, Holder<Notices> notices)
        : purse(purse), shop(shop), notices(notices) {}
    ~Cashier() { heard += "cashier gone; "; }
    Purse& purse;
    Later<Shop> shop;
    Holder<Notices> notices;
};

class Shop final : public ITick, public IDispose {
public:
    Shop(Lifetime& life, Cashier& cashier, Every<IPrice> prices, Maybe<Notices> notices, Named<Purse, 7> safe)
        : cashier(cashier), prices(prices), notices(notices), safe(safe) {
        bell.Subscribe(life, [] { heard += "ring; "; });
    }
    void OnTick(float) override { heard += "tick; "; }
    void OnDispose() override { bell.Raise(); }

    Signal<> bell;
    Cashier& cashier;
    Every<IPrice> prices;
    Maybe<Notices> notices;
    Named<Purse, 7> safe;
};

class Camera;
class Lonely {
public:
    explicit Lonely(Camera&) {}
};
class Egg;
class Hen {
public:
    explicit Hen(Egg&) {}
};
class Egg {
public:
    explicit Egg(Hen&) {}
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
Type Describe<Notices>() {
    return Class<Notices>("Toy.Notices");
}
template<>
Type Describe<Cashier>() {
    return Class<Cashier>("Toy.Cashier").Needs<Purse, Later<Shop>, Holder<Notices>>();
}
template<>
Type Describe<Shop>() {
    return Class<Shop>("Toy.Shop").Needs<Lifetime, Cashier, Every<IPrice>, Maybe<Notices>, Named<Purse, 7>>();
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

namespace {

TEST(Scope, BringsAShopTogetherAndTakesItApart) {
    heard.clear();
    Purse safe;
    {
        Scope application("application");
        application.Add<Cashier, Purse, CoinPrice>();
        Scope level("level", &application);
        level.Add<Shop, GemPrice, Notices>().Publish<Notices>().Give(safe, 7);
        EXPECT_THAT(level.Check(), testing::IsEmpty());

        application.Start();
        Cashier& cashier = application.Get<Cashier>();
        EXPECT_FALSE(cashier.notices);
        level.Start();
        Shop& shop = level.Get<Shop>();
        EXPECT_EQ(&shop.cashier, &cashier);
        EXPECT_EQ(&*shop.safe, &safe);
        EXPECT_TRUE(shop.notices);
        EXPECT_TRUE(cashier.notices);
        int coins = 0;
        for (const IPrice* price : shop.prices) {
            coins = coins * 1000 + price->Coins();
        }
        EXPECT_EQ(coins, 1100);  // outer scopes first
        level.Tick(0);
        EXPECT_EQ(heard, "notices begin; tick; ");
        heard.clear();

        level.End();  // the bell has lost its listener before the shop is disposed
        EXPECT_FALSE(cashier.notices);
        EXPECT_EQ(heard, "");
    }
    EXPECT_EQ(heard, "purse disposed; cashier gone; purse gone; ");
}

TEST(Scope, CheckNamesWhatIsMissingAndWhatGoesRound) {
    Scope level("level");
    level.Add<Lonely, Hen, Egg>();
    EXPECT_THAT(level.Check(),
                testing::ElementsAre("Toy.Lonely needs toy::Camera, which nobody provides in level",
                                     "Toy.Hen > Toy.Egg > Toy.Hen"));
    EXPECT_THROW(level.Get<Hen>(), Fault);
    EXPECT_THROW(level.Get<Lonely>(), Fault);
}

TEST(Scope, AFailedStartLeavesNothingBehind) {
    heard.clear();
    Scope level("level");
    level.AddNow<Purse, Lonely>();
    EXPECT_THROW(level.Start(), Fault);
    EXPECT_EQ(heard, "purse disposed; purse gone; ");
    EXPECT_TRUE(level.life.Ended());
}

}  // namespace
