#include "shell/Later.h"

#include "engine/core/Expect.h"

#include <algorithm>
#include <string>

namespace shell {

namespace {

constexpr std::string_view later[] = {
    "CachedDependentChanceProvider",
    "JsonGlobals",
};

}  // namespace

void ExpectWritten(std::string_view name, bool isWritten) {
    const bool isLater = std::ranges::find(later, name) != std::end(later);
    if (isWritten && isLater) {
        Fail(std::string(name) + " has been written: take its name out of src/shell/Later.cpp.");
    }
    if (!isWritten && !isLater) {
        Fail("A table names " + std::string(name) +
             ", which isn't there. If it is still to come, add it to src/shell/Later.cpp.");
    }
}

}  // namespace shell
