#include "Session.h"
#include "definitions/Tutorial.h"
#include "engine/core/Log.h"
#include "engine/draw/Bitmap.h"
#include "engine/stage/Button.h"
#include "engine/stage/Object.h"
#include "shell/DefinitionsHolder.h"
#include "tutorial/TutorialController.h"
#include "tutorial/TutorialProgressController.h"
#include "tutorial/TutorialView.h"
#include "world/Player.h"

#include <gtest/gtest.h>
#include <iostream>

namespace {

using play::Machine;
using play::Session;

TEST(TutorialTest, Look) {
    Machine machine;
    Session run(machine);
    ASSERT_TRUE(run.ToTutorial());
    auto& t = run.Get<tutorial::TutorialController>();
    t.startStep.Subscribe(t.life, [&](int id) { std::cout << run.Seconds() << " step " << id << std::endl; });
    t.completeStep.Subscribe(t.life, [&](int id) { std::cout << run.Seconds() << " done " << id << std::endl; });
    int shot = 0;
    for (int i = 0; i < 700; ++i) {
        run.Play(.1);
        run.engine.loop.Step(0.0001f);
        if (i % 5 == 4) {
            Object* hand = run.engine.loop.Find("TutorialArrow");
            Object* arrow = hand ? hand : run.engine.loop.Find("arrow");
            Object* root = run.engine.loop.Find("bubble");
            if (i % 10 == 9 && shot < 70) {
                WritePng(run.engine.loop.Picture(), "/tmp/tutorial/shot" + std::to_string(100 + shot++) + ".png");
            }
            if (root && root->ActiveInHierarchy()) {
                run.engine.loop.Tap("bubble");
            } else if (arrow && arrow->alpha > .9f) {
                const Vec2 at = run.engine.loop.cameras.ui.ToScreen() * arrow->ToRoot() * Vec2{0, -15};
                std::cout << "tap " << at.x << " " << at.y << std::endl;
                run.engine.loop.TapAt(at);
            }
        }
    }
}

}  // namespace
