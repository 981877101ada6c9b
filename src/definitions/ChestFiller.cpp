#include "definitions/ChestFiller.h"

#include "definitions/Rewards.h"
#include "definitions/Types.h"

#include <algorithm>

using namespace definitions;

std::optional<Fields::Pointee> ChestFiller::Pointer(ClassId, const std::type_info* exact, void* object) {
    const Type* type = exact ? DataTypes().Find(*exact) : nullptr;
    const auto* named =
        type && type->id == IdOf<ChestReward>() ? static_cast<const ChestReward*>(object) : nullptr;
    if (named && named->conditionals.empty()) {
        const auto chest = std::ranges::find(_chests, named->id, &ChestModel::id);
        if (chest != _chests.end() && chest->reward) {
            const auto whole = std::make_shared<ChestReward>(*chest->reward);
            whole->id = chest->id;
            return Pointee{whole, type};
        }
        unknown.insert(named->id);
    }
    if (type && type->visit) {
        type->visit(object, *this);
    }
    return std::nullopt;
}
