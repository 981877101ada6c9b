#include "engine/entity/Kinds.h"

#include "engine/core/Expect.h"

#include <string>
#include <vector>

namespace {

std::vector<Kind>& AllKinds() {
    static std::vector<Kind> kinds;
    return kinds;
}

}  // namespace

const Kind& KindAt(int number) { return AllKinds()[static_cast<std::size_t>(number)]; }

int KindTable::AddKind(const Kind& kind) {
    Expect(AllKinds().size() < mostKinds, "There are more kinds of components than a set of them can hold.");
    AllKinds().push_back(kind);
    return static_cast<int>(AllKinds().size()) - 1;
}

void FailUnknownKind(std::string_view className) {
    Fail("No table of components names " + std::string(className) + ".");
}
