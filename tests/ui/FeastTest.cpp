#include "HudStage.h"
#include "engine/motion/ClipFile.h"
#include "engine/stage/Assets.h"
#include "ui/Feast.h"

#include <gtest/gtest.h>

namespace {

struct FeastTest : testing::Test, protected HudStage {
    FeastTest() {
        clips.Register<ClipFile>([this](std::string_view name) {
            Mistakes mistakes;
            const std::string file = "views/" + std::string(name) + ".anim";
            return std::make_shared<ClipFile>(ParseClips(file, ReadText(assets, file), mistakes));
        });
        stage.assets = &clips;
    }

    Assets clips;
};

TEST_F(FeastTest, BeginsWheneverItsWindowComesAndForEachFurtherPrize) {
    Object& window = views.Instantiate("Feast", ui);
    const Object& paper = *window.FindObject("paper");
    const auto celebrates = [&] {
        Wait(.15f);
        const bool waits = !paper.ActiveSelf();
        Wait(.3f);
        return waits && paper.ActiveSelf();
    };
    EXPECT_TRUE(celebrates());
    window.SetActive(false);
    window.SetActive(true);
    EXPECT_TRUE(celebrates());
    window.Require<ui::Feast>().Celebrate();
    EXPECT_TRUE(celebrates());
    Wait(4);
    EXPECT_FALSE(paper.ActiveSelf()) << "it has fallen";
}

}  // namespace
