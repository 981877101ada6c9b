#pragma once

#include "definitions/Chests.h"
#include "engine/core/FieldWalk.h"

#include <set>

namespace definitions {

// Puts whole chests where a table only names one: `{"$type": "ChestReward", "_id": "chest_2"}`.
class ChestFiller final : public FieldWalk {
public:
    explicit ChestFiller(std::span<const ChestModel> chests) : _chests(chests) {}

    std::set<std::string> unknown;  // ids that are named but don't exist

protected:
    std::optional<Pointee> Pointer(ClassId, const std::type_info* exact, void* object) override;

private:
    std::span<const ChestModel> _chests;
};

}  // namespace definitions
