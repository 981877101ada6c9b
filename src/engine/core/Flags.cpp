#include "engine/core/Flags.h"

#include "engine/core/Fields.h"
#include "engine/core/Text.h"

void detail::VisitFlags(Fields& fields, std::int64_t& bits, std::span<const EnumName> names) {
    std::vector<std::string> present;
    for (const EnumName& name : names) {
        if ((name.value & ~bits) == 0) {
            present.emplace_back(name.name);
        }
    }
    std::vector<std::string> visited = present;
    fields.Visit(visited);
    if (visited == present) {
        return;
    }
    bits = 0;
    for (const std::string& item : visited) {
        for (const std::string_view one : Split(item, ',')) {
            const EnumName* name = FindName(names, Trim(one));
            bits |= name ? name->value : 0;
        }
    }
}
