#include "engine/device/Folder.h"
#include "workbench/EconomyTool.h"

#include <gmock/gmock.h>

namespace {

TEST(EconomyTool, GetsOnInTheFirstCity) {
    workbench::EconomyTool tool(Folder::Documents());
    testing::internal::CaptureStdout();
    EXPECT_EQ(tool.Play({.city = 1, .hours = .05, .seed = 7}), 0);
    const std::string told = testing::internal::GetCapturedStdout();
    EXPECT_THAT(told, testing::HasSubstr("City 1: not finished after 0:03:00"));
    EXPECT_THAT(told, testing::ContainsRegex("clover_eggs +0:0[12]"));
    EXPECT_EQ(tool.Play({.city = 4711}), 1);
}

TEST(EconomyTool, EvenAThoughtlessPlayerFinishesTheFirstCity) {
    workbench::EconomyTool tool(Folder::Documents());
    testing::internal::CaptureStdout();
    tool.Play({.city = 1, .hours = 2 / 3., .thoughtless = true});
    EXPECT_THAT(testing::internal::GetCapturedStdout(), testing::HasSubstr("City 1: finished"));
}

TEST(EconomyTool, HiresTheManagersOfAnEvent) {
    workbench::EconomyTool tool(Folder::Documents());
    testing::internal::CaptureStdout();
    tool.Play({.city = 201, .hours = .05});
    EXPECT_THAT(testing::internal::GetCapturedStdout(), testing::ContainsRegex("barn +- +0:0[12]"));
}

}  // namespace
