#include "app/Components.h"
#include "engine/core/Text.h"
#include "engine/device/Folder.h"

#include <gmock/gmock.h>

namespace {

// What stands in that list is missed by nobody.
TEST(Components, ThatExistAreNotExcusedAsThoseToCome) {
    const std::string toCome = Folder::Assets().Read("views/later.txt").value();
    const TypeList components = app::Components();
    for (const Type* type : components.All()) {
        EXPECT_THAT(Split(toCome, '\n'), testing::Not(testing::Contains(type->ShortName())));
    }
}

}  // namespace
