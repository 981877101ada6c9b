#include "engine/core/NewestAnswer.h"

#include <gtest/gtest.h>

namespace {

TEST(NewestAnswer, ShowsOnlyTheNewestAnswerUntilItsViewEnds) {
    Lifetime view;
    NewestAnswer price(view);
    std::string shown;
    const auto show = [&](const std::string& text) { shown += text + ' '; };
    Deferred<std::string> cents, euros, yen, pounds;

    price.Await(cents.Get(), show);
    price.Await(euros.Get(), show);
    euros.Complete("2 EUR");
    cents.Complete("99 ct");  // the slower of the two
    EXPECT_EQ(shown, "2 EUR ");

    price.Await(yen.Get(), show);
    price.Drop();
    yen.Complete("300 JPY");
    price.Await(Promise<std::string>("free"), show);
    EXPECT_EQ(shown, "2 EUR free ");

    price.Await(pounds.Get(), show);
    view.End();
    pounds.Complete("2 GBP");
    price.Await(Promise<std::string>("too late"), show);
    EXPECT_EQ(shown, "2 EUR free ");
}

}  // namespace
