#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace shell {

class DefinitionsHolder;

// Lists the ids in a map of the game's data, so that one can be chosen from a list. The map is named by its
// path: the table's address and the names of fields, with dots between them. When there is no such map, the
// only id is a text that says so. Nothing uses it yet.
class DefinitionIdResolver {
public:
    explicit DefinitionIdResolver(DefinitionsHolder& definitions) : _definitions(definitions) {}

    std::vector<std::string> Get(std::string_view id) const;

private:
    DefinitionsHolder& _definitions;
};

}  // namespace shell
