#include "../ui/HudStage.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "tutorial/TutorialView.h"

#include <gtest/gtest.h>

namespace {

TEST(SpeechBubble, LettersComeOneByOneUntilItIsTapped) {
    HudStage stage;
    auto& view = stage.Show<tutorial::TutorialView>("Tutorial");
    view.Show();
    tutorial::TutorialBubbleView& bubble = view.BubbleView();
    const Label& text = *bubble.Owner().FindObject("bubbleText")->Find<Label>();
    const auto tap = [&bubble] { bubble.Owner().Find<Button>()->Click(); };
    const Promise<> said = bubble.Say(bubble.life, {{"Tutorial/10", "Tutorial/09"}, true, true});
    const std::string first = text.Text();
    stage.Wait(1);
    EXPECT_NEAR(text.letters, 80, 5);
    tap();
    EXPECT_EQ(text.letters, -1) << "all of them";
    stage.Wait(.5f);
    tap();
    EXPECT_EQ(text.Text(), first) << "nobody has read it so soon";
    stage.Wait(.7f);
    tap();
    EXPECT_NE(text.Text(), first);
    tap();
    EXPECT_TRUE(said.Pending());
    tap();
    EXPECT_TRUE(said.Done());
}

}  // namespace
