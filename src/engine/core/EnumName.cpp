#include "engine/core/EnumName.h"

#include "engine/core/Text.h"

#include <algorithm>

namespace {

template<class F>
const EnumName* FindIf(std::span<const EnumName> names, F matches) {
    const auto found = std::ranges::find_if(names, matches);
    return found == names.end() ? nullptr : &*found;
}

}  // namespace

const EnumName* FindName(std::span<const EnumName> names, std::int64_t value) {
    return FindIf(names, [value](const EnumName& name) { return name.value == value; });
}

const EnumName* FindName(std::span<const EnumName> names, std::string_view text) {
    if (const std::optional<std::int64_t> number = ToNumber<std::int64_t>(text)) {
        return FindName(names, *number);
    }
    return FindIf(names, [text](const EnumName& name) { return EqualIgnoreCase(name.name, text); });
}
