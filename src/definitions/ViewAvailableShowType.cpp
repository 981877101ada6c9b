#include "definitions/ViewAvailableShowType.h"

#include "engine/core/EnumName.h"

namespace definitions {

namespace {

constexpr EnumName names[] = {{"Bottom", 0},
                              {"Offers", 1},
                              {"Quests", 2},
                              {"Settings", 3},
                              {"ManagerOnBuildings", 4},
                              {"BottomX2Animation", 5},
                              {"NewAnimalAnimation", 6},
                              {"NewAnimalSkinAnimation", 7},
                              {"IncreaseFarmMultiplierAnim", 8}};

}  // namespace

std::span<const EnumName> NamesOf(ViewAvailableShowType) { return names; }

}  // namespace definitions
