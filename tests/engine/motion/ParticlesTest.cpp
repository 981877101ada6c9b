#include "engine/motion/Particles.h"
#include "engine/stage/Stage.h"

#include <gtest/gtest.h>

namespace {

TEST(Particles, FlyAndEnd) {
    Stage stage;
    Object& chimney = stage.OpenScene("Game", Stage::Load::Alone).world.AddChild("chimney");
    chimney.SetActive(false);
    ParticleSystem& steam = chimney.Add<ParticleSystem>();
    steam.settings = {
        .pictures = {"puff"}, .burst = 3, .rate = 10, .most = 5, .speed = {10, 10}, .direction = {90, 90}};
    int ended = 0;
    steam.ended.Subscribe(steam.life, [&] { ++ended; });
    const auto step = [&](float seconds) { stage.animators.Step({seconds, seconds}); };
    chimney.SetActive(true);
    EXPECT_EQ(steam.Particles().size(), 3u);
    step(.5f);
    EXPECT_EQ(steam.Particles().size(), 5u);  // no more than it may have
    EXPECT_FLOAT_EQ(steam.Particles()[0].position.y, 5);
    step(.6f);
    EXPECT_FALSE(steam.IsPlaying());
    EXPECT_EQ(ended, 0);
    step(2);
    EXPECT_EQ(ended, 1);

    steam.settings.pictures.clear();
    steam.Play();
    EXPECT_TRUE(steam.Particles().empty());
}

}  // namespace
