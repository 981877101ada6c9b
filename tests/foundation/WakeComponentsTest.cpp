#include "ViewFiles.h"

#include <gtest/gtest.h>

namespace foundation {
class DestroyOnWake;
class DontDestroyObject;
}  // namespace foundation

namespace {

TEST(WakeComponents, ActOnceTheirObjectIsActive) {
    ViewFiles files(TypeList().Add<foundation::DestroyOnWake, foundation::DontDestroyObject>(),
                    {{"Window",
                      "box\n  box note\n    + DestroyOnWake\n  box music\n    + DontDestroyObject\n"
                      "  box hidden active=false\n    + DontDestroyObject\n"}});
    Object& window = files.views.Instantiate("Window", files.ui);
    EXPECT_FALSE(window.FindObject("note"));
    const Object& kept = files.stage.Scenes()[0]->ui;
    EXPECT_TRUE(kept.FindObject("music"));
    EXPECT_TRUE(window.FindObject("hidden"));
    files.stage.OpenScene("Next", Stage::Load::Alone);
    EXPECT_TRUE(kept.FindObject("music"));
    EXPECT_FALSE(kept.FindObject("hidden"));
}

}  // namespace
