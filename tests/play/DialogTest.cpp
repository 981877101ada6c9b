#include "Town.h"
#include "ui/SystemDialogMediator.h"

#include <gtest/gtest.h>

using ui::SystemDialogResult;

namespace {

TEST(SystemDialog, AsksOneThingAtATime) {
    play::Town town;
    auto& dialogs = town.Get<ui::SystemDialogMediator>();
    const Promise<SystemDialogResult> first = dialogs.ShowModalDialog("No mail", "Please write", "OK", true);
    const Promise<SystemDialogResult> second = dialogs.ShowModalDialog("Other", "", "", true);
    EXPECT_TRUE(second.Failed());
    town.Play(1);
    town.engine.loop.Step(0);
    EXPECT_EQ(town.engine.loop.Text("SystemDialog/titleText"), "No mail");
    EXPECT_TRUE(town.engine.loop.Tap("SystemDialog/close").hit);
    EXPECT_EQ(first.Value(), SystemDialogResult::Closed);

    const Promise<SystemDialogResult> next = dialogs.ShowModalDialog("Only one way", "", "OK", false);
    town.Play(1);
    EXPECT_FALSE(town.engine.loop.Tap("SystemDialog/close").hit);
    EXPECT_TRUE(town.engine.loop.Tap("SystemDialog/confirmButton").hit);
    EXPECT_EQ(next.Value(), SystemDialogResult::Confirm);
}

TEST(SystemDialog, IsNotClosedByTheSecondTapThatOpensIt) {
    play::Town town;
    town.Get<ui::SystemDialogMediator>().ShowModalDialog("No mail", "Please write", "OK", true);
    town.Play(.3);
    town.engine.loop.Tap("SystemDialog/confirmButton");
    town.Play(.5);
    EXPECT_TRUE(town.engine.loop.Require("SystemDialog").ActiveInHierarchy());
}

}  // namespace
