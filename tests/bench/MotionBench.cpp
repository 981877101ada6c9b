#include "engine/core/Mistakes.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Stage.h"

#include <benchmark/benchmark.h>

namespace {

// A full screen: 60 figures with ten moving parts, 200 particles and 50 tweens.
void StepAFullScreen(benchmark::State& state) {
    std::string text = "clip walk 1 loop\n";
    for (int part = 0; part < 10; ++part) {
        text += "  part" + std::to_string(part) + " rot 0:0 .25:10 .75:-10 1:0\n";
    }
    Mistakes mistakes;
    const auto clips = std::make_shared<ClipFile>(ParseClips("Cow", text + "states walk\n", mistakes));
    Stage stage;
    Object& world = stage.OpenScene("Game", Stage::Load::Alone).world;
    for (int i = 0; i < 60; ++i) {
        Object& cow = world.AddChild("cow");
        for (int part = 0; part < 10; ++part) {
            cow.AddChild("part" + std::to_string(part));
        }
        cow.Add<Animator>().SetClips(clips);
    }
    Object& chimney = world.AddChild("chimney");
    chimney.SetActive(false);
    ParticleSystem& steam = chimney.Add<ParticleSystem>();
    steam.settings = {.pictures = {"puff"}, .burst = 200, .most = 200, .lifetime = {1e6f, 1e6f}};
    chimney.SetActive(true);
    for (int i = 0; i < 50; ++i) {
        Tween(MoveTo(world.AddChild("coin"), {100, 100}, 1)).Loops(-1, Tween::Loop::BackAndForth);
    }
    for (auto _ : state) {
        stage.animators.Step({.016f, .016f});
        stage.tweens.Step({.016f, .016f});
    }
}
BENCHMARK(StepAFullScreen);

}  // namespace
