#include "engine/core/EnumName.h"

#include "engine/core/FindIn.h"
#include "engine/core/Text.h"

const EnumName* FindName(std::span<const EnumName> names, std::int64_t value) {
    return FindIn(names, value, &EnumName::value);
}

const EnumName* FindName(std::span<const EnumName> names, std::string_view text) {
    if (const std::optional<std::int64_t> number = ToNumber<std::int64_t>(text)) {
        return FindName(names, *number);
    }
    return FindIn(names, [text](const EnumName& name) { return EqualIgnoreCase(name.name, text); });
}
