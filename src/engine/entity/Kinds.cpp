#include "engine/entity/Kinds.h"

#include "engine/core/Expect.h"

#include <vector>

namespace {

std::vector<const Kind*>& AllKinds() {
    static std::vector<const Kind*> kinds;
    return kinds;
}

}  // namespace

Kind::Kind(std::string_view name, unsigned where) : fullName(name), places(where), number(AllKinds().size()) {
    Expect(number < mostKinds, "There are more kinds of components than a set of them can hold.");
    AllKinds().push_back(this);
}

std::string_view Kind::Name() const {
    constexpr std::string_view ending = "Component";
    std::string_view name = fullName.substr(fullName.rfind('.') + 1);
    if (name.ends_with(ending)) {
        name.remove_suffix(ending.size());
    }
    return name;
}

const Kind& KindAt(std::size_t number) { return *AllKinds()[number]; }
