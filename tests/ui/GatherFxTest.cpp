#include "HudStage.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "engine/device/Sounds.h"
#include "engine/entity/System.h"
#include "engine/motion/Particles.h"
#include "ui/Classes.h"
#include "ui/CurrencyView.h"
#include "world/Offers.h"

#include <gmock/gmock.h>

namespace {

class Question final : public shell::UIWindow {
public:
    bool IsModalWindow() const override { return true; }
};

class GatherFxTest : public testing::Test, protected HudStage {
protected:
    GatherFxTest() {
        Show<ui::SoftCurrencyView>("Counter", {{"rect", "70,12,142,34"}});
        Object& object = ui.AddChild("question");
        object.SetActive(false);
        question = object.Add<Question>();
        windows.RegisterWindow(*question);
        level.Give(windows).Give(*stage.Scenes().back()).Give(views).Give(loop).Give(sounds).Give(game);
        level.Give(loop.cameras).Give(loop.touch).Add(ui::Classes());
        loop.ticked.Subscribe(level.life, [this](float seconds) { level.Tick(seconds); });
        level.Start();
        system = &level.Get<System>(*ui::Classes().Find("CurrencyFxRenderSystem"));
        loop.Step(0);
    }

    void Earn(int coins, Vec2 place) {
        building.Replace<world::CurrencyRewardFX>(coins, place);
        system->Execute();
        EXPECT_FALSE(building.Has<world::CurrencyRewardFX>());
    }
    std::size_t Flying() {
        const auto* burst = stage.Scenes().back()->overlay.FindInChildren<ParticleSystem>();
        return burst ? const_cast<ParticleSystem*>(burst)->Particles().size() : 0;
    }

    Random random{1};
    Sounds sounds{assets, clock, random};
    Ref<Question> question;
    Scope level{"level"};
    System* system = nullptr;
    Entity building = game.Create();
};

TEST_F(GatherFxTest, EachCoinArrivesBeforeTheFlightEnds) {
    for (const Vec2 from : {Vec2{8, -13}, Vec2{-3, 12}, Vec2{0, 0}}) {
        Earn(100, from);
        EXPECT_EQ(Flying(), 60u);
        Wait(1.17f);
        EXPECT_EQ(Flying(), 0u) << from.x;
        Wait(.1f);
    }
    Earn(0, {});
    EXPECT_EQ(Flying(), 1u);
}

TEST_F(GatherFxTest, NothingFliesWhileAWindowAsksForAttention) {
    windows.GetWindow<ui::SoftCurrencyView>()->SetValue(25.);
    Earn(25, {});
    EXPECT_EQ(loop.Text("Counter/text"), "0");
    question->Show();
    loop.Step(.01f);
    EXPECT_EQ(Flying(), 0u);
    EXPECT_EQ(loop.Text("Counter/text"), "25");
    Earn(25, {});
    question->Hide();
    Wait(1);
    EXPECT_EQ(Flying(), 0u);
}

}  // namespace
