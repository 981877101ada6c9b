#include "chests/ChestInfoPreset.h"

#include "definitions/Collections.h"
#include "engine/core/Log.h"
#include "engine/stage/Label.h"

namespace chests {

void ChestInfoPreset::Visit(Fields& f) {
    f("primaryRewardCount", _primaryRewardCount)("secondaryRewardCount", _secondaryRewardCount);
    f("managerObject", _kinds[0].object)("managerCount", _kinds[0].count);
    f("animalObject", _kinds[1].object)("animalCount", _kinds[1].count);
    f("deviceObject", _kinds[2].object)("deviceCount", _kinds[2].count);
    f("farmObject", _kinds[3].object)("farmCount", _kinds[3].count);
}

void ChestInfoPreset::SetDefaultState() {
    for (const Kind& kind : _kinds) {
        if (kind.object) {
            kind.object->SetActive(false);
        }
    }
}

void ChestInfoPreset::SetRewardValues(std::string_view primary, std::string_view secondary) {
    _primaryRewardCount->SetText(primary);
    _secondaryRewardCount->SetText(secondary);
}

void ChestInfoPreset::SetCard(definitions::CollectionType type, bool isEnabled, std::string_view amount) {
    const auto index = static_cast<std::size_t>(type);
    if (index >= std::size(_kinds)) {
        LogError(std::string(NameOf(type)) + " not supported");
        return;
    }
    if (_kinds[index].object) {
        _kinds[index].object->SetActive(isEnabled);
    }
    if (isEnabled && _kinds[index].count) {
        _kinds[index].count->SetText(amount);
    }
}
}  // namespace chests

template<>
Type Describe<chests::ChestInfoPreset>() {
    return Class<chests::ChestInfoPreset>("Chests.ChestInfoPreset");
}
