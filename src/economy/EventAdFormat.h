#pragma once

#include "engine/core/EnumName.h"

namespace economy {

enum class EventAdFormat { Banner, Interstitial, Rewarded };
constexpr EnumName adFormatNames[] = {{"banner", 0}, {"inter", 1}, {"reward", 2}};  // for statistics
constexpr std::span<const EnumName> NamesOf(EventAdFormat) { return adFormatNames; }

}  // namespace economy
