#include "engine/core/Clock.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

// A purchase, written like the game's flows: it asks a store that answers when it likes or not at all, asks
// once more, and can be given up.
namespace {

class Store {
public:
    Promise<std::string> Pay(std::string item) {
        asked += item + ' ';
        answer = {};
        return answer.Get();
    }

    std::string asked;
    Deferred<std::string> answer;
};

class Checkout {
public:
    Checkout(Lifetime& scope, Clock& clock, Store& store) : life(scope), _clock(clock), _store(store) {}

    // The player gives up by ending the attempt.
    Promise<std::string> Buy(Lifetime&, std::string item) {
        for (int pause = 1; pause <= 2; ++pause) {
            Promise<std::string> payment = _store.Pay(item);
            co_await Any(payment, _clock.Real(10));
            if (!payment.Pending()) {
                co_return payment.Value();
            }
            co_await _clock.Real(pause);
        }
        throw std::runtime_error("The store is silent.");
    }

    Lifetime& life;

private:
    Clock& _clock;
    Store& _store;
};

class CheckoutTest : public testing::Test {
protected:
    Clock clock;
    Store store;
    Lifetime scope;
    Lifetime attempt{scope};
    Checkout checkout{scope, clock, store};
    Promise<std::string> purchase = checkout.Buy(attempt, "egg");
};

TEST_F(CheckoutTest, AsksAgainAfterSilence) {
    clock.Step(10);
    clock.Step(1);
    EXPECT_EQ(store.asked, "egg egg ");
    store.answer.Complete("paid");
    EXPECT_EQ(purchase.Value(), "paid");
}

TEST_F(CheckoutTest, FailsWithTheStore) {
    store.answer.Fail(std::runtime_error("no money"));
    EXPECT_EQ(TextOf(purchase.Error()), "no money");
}

TEST_F(CheckoutTest, FailsAfterLongSilence) {
    for (int second = 0; second < 23; ++second) {
        clock.Step(1);
    }
    EXPECT_EQ(TextOf(purchase.Error()), "The store is silent.");
}

TEST_F(CheckoutTest, CanBeGivenUp) {
    attempt.End();
    store.answer.Complete("too late");
    EndFrame();
    EXPECT_TRUE(purchase.Cancelled());
}

}  // namespace
