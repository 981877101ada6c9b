#include "engine/entity/Kinds.h"

#include "engine/core/Expect.h"

#include <vector>

namespace {

std::vector<const Kind*>& AllKinds() {
    static std::vector<const Kind*> kinds;
    return kinds;
}

}  // namespace

Kind::Kind(std::string_view name, unsigned where, Visit show)
    : fullName(name), places(where), number(AllKinds().size()), visit(show) {
    Expect(number < mostKinds, "There are more kinds of components than a set of them can hold.");
    AllKinds().push_back(this);
}

std::string_view Kind::Name() const { return fullName.substr(fullName.rfind(':') + 1); }

const Kind& KindAt(std::size_t number) { return *AllKinds()[number]; }
