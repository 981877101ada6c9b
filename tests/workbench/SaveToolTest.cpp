#include "engine/core/Log.h"
#include "engine/device/TempFolder.h"
#include "workbench/SaveTool.h"

#include <gmock/gmock.h>

namespace {

TEST(SaveTool, TurnsSavesIntoTheOtherFormAndShowsThem) {
    const TempFolder temp;
    const LogCapture console;
    const std::string path = temp.folder.Path();
    const std::string json =
        R"({"t":"Data.ProfileJsonData","v":{"Index":3,"Global":[{"t":"A.B","v":{"a":"{,\"","b":[]}}]}})";
    temp.folder.Write("plain", json);
    const workbench::SaveTool tool(Folder::Assets());
    EXPECT_EQ(tool.Convert(path + "/plain", path + "/enciphered"), 0);
    EXPECT_EQ(tool.Convert(path + "/enciphered", path + "/again"), 0);
    EXPECT_EQ(temp.folder.Read("again"), json);

    testing::internal::CaptureStdout();
    EXPECT_EQ(tool.Show(path + "/enciphered"), 1);  // the game doesn't know A.B
    EXPECT_EQ(testing::internal::GetCapturedStdout(), R"({
  "t":"Data.ProfileJsonData",
  "v":{
    "Index":3,
    "Global":[
      {
        "t":"A.B",
        "v":{
          "a":"{,\"",
          "b":[]
        }
      }
    ]
  }
}
)");
}

TEST(SaveTool, FindsFilesRelativeToTheCallersFolder) {
    const TempFolder temp;
    const std::string path = temp.folder.Path();
    temp.folder.Write("tools/prepare.sh", R"(cd /; build() { :; }; exec() { echo "$@" >"$OLDPWD/asked"; })");
    std::filesystem::copy_file("play", path + "/play");
    EXPECT_EQ(std::system(("cd " + path + " && ./play save old ../new").c_str()), 0);
    EXPECT_EQ(temp.folder.Read("asked"),
              "build/release/barnroad save " + path + "/old " + temp.root.string() + "/new\n");
}

}  // namespace
