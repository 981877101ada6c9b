#pragma once

#include <span>

struct EnumName;

namespace definitions {

// The parts of the main screen that the tutorial shows one by one.
enum class ViewAvailableShowType {
    Bottom,
    Offers,
    Quests,
    Settings,
    ManagerOnBuildings,
    BottomX2Animation,
    NewAnimalAnimation,
    NewAnimalSkinAnimation,
    IncreaseFarmMultiplierAnim
};
std::span<const EnumName> NamesOf(ViewAvailableShowType);

}  // namespace definitions
