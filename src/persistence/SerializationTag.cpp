#include "persistence/SerializationTag.h"

namespace persistence {

std::string SerializationTag::ToText() const {
    std::string scopes;
    for (const EnumName& scope : serializationScopeNames) {
        if (Blocks(static_cast<SerializationScope>(scope.value))) {
            scopes.append(scopes.empty() ? "" : ",").append(scope.name);
        }
    }
    return "[" + scopes + "/" + std::string(_label) + "]";
}

}  // namespace persistence
