#include "engine/core/AsyncEvent.h"
#include "engine/core/Promise.h"

#include <gmock/gmock.h>

#include <memory>
#include <stdexcept>
#include <string>
#include <thread>

namespace {

std::runtime_error Error(const char* text) { return std::runtime_error(text); }

class PromiseTest : public testing::Test {
public:
    PromiseTest() {
        SetFailureHook([this](const Failure& failure) {
            const char* const kinds[] = {"flow: ", "promise: ", "call: "};
            reported += kinds[static_cast<int>(failure.kind)] + TextOf(failure.error) + '\n';
            where = failure.where;
        });
    }
    ~PromiseTest() override { SetFailureHook({}); }

    Promise<> Follow(Promise<> other) { co_await other; }

    Promise<> Catch(Promise<> other) {
        try {
            co_await other;
        } catch (const std::exception& error) {
            said += error.what();
        }
    }

    Promise<int> Count(Promise<std::unique_ptr<int>> box) {
        const std::unique_ptr<int> count = co_await std::move(box);
        co_return *count;
    }

    std::string said;
    std::string reported;
    std::string where;
    Deferred<> one;
    Deferred<> two;
    Lifetime life;
};

TEST_F(PromiseTest, EndsOnce) {
    Deferred<int> number;
    EXPECT_TRUE(number.Complete(1));
    EXPECT_FALSE(number.Complete(2) || number.Fail(Error("late")) || number.Cancel());
    EXPECT_EQ(number.Get().Value(), 1);
}

TEST_F(PromiseTest, IsCancelledWhenNobodyCanEndItAnyMore) {
    const Promise<> promise = Deferred<>().Get();
    EXPECT_TRUE(promise.Pending());
    EndFrame();
    EXPECT_THROW(promise.Value(), Cancelled);
}

TEST_F(PromiseTest, HandsOverWhatCannotBeCopied) {
    Deferred<std::unique_ptr<int>> box;
    const Promise<int> count = Count(box.Get());
    box.Complete(std::make_unique<int>(3));
    EXPECT_EQ(count.Value(), 3);
}

TEST_F(PromiseTest, ReactsAsLongAsTheLifetimeLasts) {
    Lifetime child(life);
    one.Get().Then(child, [this] { said += 'a'; });
    one.Get().Then(life, [&] {
        said += 'b';
        life.End();
    });
    one.Get().Then(life, [this] { said += 'c'; });
    child.End();
    one.Complete();
    one.Get().Then(life, [this] { said += 'd'; });
    EXPECT_EQ(said, "b");
}

TEST_F(PromiseTest, MayBeDestroyedInAReaction) {
    auto door = std::make_unique<Deferred<>>();
    auto closed = std::make_unique<Promise<>>(door->Get());
    closed->Then(life, [&] { door.reset(); });
    door->Complete();
    closed->Then(life, [&] { closed.reset(); }).Then(life, [this] { said += 'a'; });
    EXPECT_EQ(said, "a");
}

TEST_F(PromiseTest, ReportsAFailureThatNobodyLookedAt) {
    one.Fail(Error("a"));
    EXPECT_EQ(reported, "");
    EndFrame();
    EXPECT_EQ(reported, "promise: a\n");
    EXPECT_THAT(where, testing::HasSubstr("ReportsAFailure"));

    Follow(one.Get());
    EndFrame();
    EndFrame();
    EXPECT_EQ(reported, "promise: a\nflow: a\n");
    EXPECT_THAT(where, testing::HasSubstr("PromiseTest::Follow"));
}

TEST_F(PromiseTest, DoesNotReportAFailureThatSomebodyLookedAt) {
    Catch(one.Get());
    one.Fail(Error("a"));
    two.Fail(Error("b"));
    EXPECT_TRUE(two.Get().Failed());
    EndFrame();
    EXPECT_EQ(said, "a");
    EXPECT_EQ(reported, "");
}

TEST_F(PromiseTest, ReportsAReactionThatFailsAndGoesOn) {
    one.Get().Then(life, [] { throw Error("a"); }).Then(life, [this] { said += 'b'; });
    one.Complete();
    EXPECT_EQ(reported, "call: a\n");
    EXPECT_EQ(said, "b");
}

TEST_F(PromiseTest, AllEndWithTheLast) {
    const Promise<> both = All(one.Get(), std::vector{two.Get()});
    one.Complete();
    EXPECT_TRUE(both.Pending());
    two.Complete();
    EXPECT_TRUE(both.Done());
    EXPECT_TRUE(All(std::vector<Promise<>>()).Done());
}

TEST_F(PromiseTest, AllFailWithTheFirstFailure) {
    Deferred<> three;
    Catch(All(one.Get(), two.Get(), three.Get()));
    one.Cancel();
    three.Fail(Error("a"));
    EndFrame();
    EXPECT_EQ(reported, "");
    two.Fail(Error("b"));
    EndFrame();
    EXPECT_EQ(said, "a");
    EXPECT_EQ(reported, "promise: b\n");
}

TEST_F(PromiseTest, AllReportAFailureWhenNobodyWaitsForTheLast) {
    {
        const Promise<> both = All(one.Get(), two.Get());
        one.Fail(Error("a"));
        EndFrame();
        EXPECT_EQ(reported, "");
    }
    EndFrame();
    EXPECT_EQ(reported, "promise: a\n");
}

TEST_F(PromiseTest, AnyEndsWithTheFirst) {
    const Promise<std::size_t> first = Any(one.Get(), two.Get());
    two.Cancel();
    one.Complete();
    EXPECT_EQ(first.Value(), 1u);
    EXPECT_EQ(Any(one.Get(), two.Get()).Value(), 0u);
}

TEST_F(PromiseTest, ComesBackFromAnotherThreadWithTheEndOfTheFrame) {
    Deferred<std::string> result;
    const Promise<std::string> text = result.Get();
    const Promise<> dropped = two.Get();
    std::thread([result = std::move(result), drop = std::move(two)]() mutable {
        EXPECT_TRUE(result.Complete("read"));
        EXPECT_FALSE(result.Complete("again"));
    }).join();
    EXPECT_TRUE(text.Pending() && dropped.Pending());
    EndFrame();
    EXPECT_EQ(text.Value(), "read");
    EXPECT_TRUE(dropped.Cancelled());
}

TEST(AsyncEvent, StaysFiredUntilItIsReset) {
    AsyncEvent event;
    const Promise<> early = event.WaitAsync();
    event.FireEvent();
    EXPECT_TRUE(early.Done() && event.WaitAsync().Done());
    event.Reset();
    const Promise<> second = event.WaitAsync();
    EXPECT_TRUE(early.Done() && second.Pending());
    event.Reset();
    EXPECT_TRUE(second.Cancelled());
}

}  // namespace
