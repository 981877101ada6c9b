#pragma once

#include "engine/core/EnumName.h"

enum class Look { Normal, Grey, Add, Mask };  // Mask: the shape in one colour

constexpr EnumName lookNames[] = {{"Normal", 0}, {"Grey", 1}, {"Add", 2}, {"Mask", 3}};
constexpr std::span<const EnumName> NamesOf(Look) { return lookNames; }
