#include "engine/core/Mistakes.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Director.h"
#include "engine/motion/Figure.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Stage.h"

#include <gmock/gmock.h>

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
        EXPECT_THAT(mistakes.All(), testing::IsEmpty());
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

TEST_F(ClipTest, ALoopEndsItsRoundWhenAnotherClipWaits) {
    Figure& player = figure.Add<Figure>();
    player.SetClips(clips);
    std::string ended;
    player.completed.Subscribe(player.life, [&](const std::string& name) { ended += name + " "; });
    player.Play("walk", true);
    Step(1.5f);
    player.Queue("eat", false);
    Step(.25f);
    EXPECT_EQ(ended, "");
    Step(.25f);
    Step(1);
    EXPECT_EQ(ended, "walk eat ");
}

TEST_F(ClipTest, ADirectorStartsTheClipsOfOthersAndStopsAtItsEnd) {
    Mistakes mistakes;
    const auto scene = std::make_shared<ClipFile>(ParseClips(
        "Scene", "clip round 1 loop\n  cow play .2:eat\nclip once 1\n  cow play .2:walk\n", mistakes));
    Animator& cowAnimator = figure.Add<Animator>();
    cowAnimator.SetClips(clips);
    Director& director = stage.Scenes().back()->world.Add<Director>();
    director.SetClips(scene);
    director.asset = "round";
    director.Play();
    Step(.9f);
    cowAnimator.PlayClip("idle");
    Step(.4f);
    EXPECT_EQ(cowAnimator.State(), "eat");

    int stopped = 0;
    director.stopped.Subscribe(director.life, [&] { ++stopped; });
    director.asset = "once";
    director.Play();
    Step(.5f);
    EXPECT_TRUE(director.Playing());
    Step(9);
    EXPECT_FALSE(director.Playing());
    EXPECT_EQ(stopped, 1);
}

TEST_F(ClipTest, ASkinCanChangeWhileAClipShowsAnotherPicture) {
    class Painted final : public Graphic {
    public:
        std::string_view Picture() const override { return _picture; }
        void SetPicture(std::string_view picture) override { _picture = picture; }
        void Draw(Painter&, Rect) override {}

    private:
        std::string _picture = "plain";
    };
    const Graphic& looks = head.Add<Painted>();
    Mistakes mistakes;
    Figure& player = figure.Add<Figure>();
    player.SetClips(std::make_shared<ClipFile>(
        ParseClips("Hat", "clip laugh 1\n  head pic .5:laughing\nskin winter head=woollen\n", mistakes)));
    player.Play("laugh", false);
    Step(.6f);
    player.SetSkin(player.Skins().at(0));
    Step(.1f);
    EXPECT_EQ(looks.Picture(), "laughing");
    player.FadeToRest(0);
    EXPECT_EQ(looks.Picture(), "woollen");
    player.SetSkin("");
    EXPECT_EQ(looks.Picture(), "plain");
}

}  // namespace
