#include "engine/motion/ClipPlayers.h"
#include "engine/stage/ViewText.h"

#include <gtest/gtest.h>

namespace {

constexpr std::string_view cow = R"(clip idle 2 loop
  head y     0:0 1:10 2:0 linear
clip walk 1 loop
  head rot   0:90 1:90
  tongue active 0:on
  event      0:step .5:step
clip eat 1
  head y     0:0 1:-20 linear
  event      .25:bite .75:bite
states idle
  idle -> walk if moving fade=.2
  walk -> idle if !moving
  any -> eat if eating
)";

class ClipTest : public testing::Test {
protected:
    ClipTest()
        : figure(stage.OpenScene("Game", Stage::Load::Alone).world.AddChild("cow")),
          head(figure.AddChild("head")) {
        figure.AddChild("tongue").SetActive(false);
        Mistakes mistakes;
        clips = std::make_shared<ClipFile>(ParseClips("Cow", cow, mistakes));
        EXPECT_TRUE(mistakes.All().empty());
    }
    void Step(float seconds) { stage.animators.Step({seconds, seconds}); }

    Stage stage;
    Object& figure;
    Object& head;
    std::shared_ptr<const ClipFile> clips;
};

TEST_F(ClipTest, StatesFollowTheParametersInTheNextStep) {
    Animator& animator = figure.Add<Animator>();
    animator.SetClips(clips);
    Step(.5f);
    EXPECT_EQ(head.pose.position.y, 5);
    animator.SetBool("moving", true);
    EXPECT_EQ(animator.State(), "idle");
    Step(0);
    EXPECT_EQ(animator.State(), "walk");
    EXPECT_TRUE(figure.FindObject("tongue")->ActiveSelf());
    Step(.1f);
    EXPECT_EQ(head.pose.rotation, 45);  // half-way from one clip to the other
    EXPECT_EQ(head.pose.position.y, 2.5f);

    animator.SetTrigger("eating");
    Step(0);
    EXPECT_EQ(animator.State(), "eat");
    EXPECT_FALSE(figure.FindObject("tongue")->ActiveSelf());
    Step(1);
    EXPECT_EQ(animator.State(), "idle");  // the trigger was used up, and eating leads nowhere

    figure.SetActive(false);
    Step(1);
    figure.SetActive(true);
    Step(0);
    EXPECT_EQ(animator.State(), "walk");  // the parameter is still set
}

TEST_F(ClipTest, ALongFrameTellsEveryEventOnceAndInOrder) {
    Figure& player = figure.Add<Figure>();
    player.SetClips(clips);
    std::string events;
    player.event.Subscribe(player.life, [&](const std::string& name) { events += name + " "; });
    player.Play("walk", true);
    Step(2.25f);
    EXPECT_EQ(events, "step step step step step ");
    events.clear();
    Step(.25f);
    EXPECT_EQ(events, "step ");

    std::string ended;
    player.completed.Subscribe(player.life, [&](const std::string& name) { ended += name + " "; });
    player.Play("eat", false);
    player.Queue("idle", true);
    Step(5);
    EXPECT_EQ(events, "step bite bite ");
    EXPECT_EQ(ended, "eat ");
}

}  // namespace
