#pragma once

#include "engine/core/Color.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace foundation {

// A store's price text with its number multiplied but its separators kept, for the crossed-out former price
// of an offer. Empty when the text holds no number of at least three characters.
std::string ProcessFakePrice(std::string_view originalPrice, double factor);

std::string BoosterToString(std::string_view boosterId, float duration);  // for the reports: "income_30min"

std::string BytesToString(std::int64_t byteCount);  // "1.5KB"

// Tags of rich text.
std::string RelScale(float percent);
std::string FontSize(float size);
std::string VOffset(float units);
std::string Style(std::string_view name);
std::string GetColoredRichText(std::string_view input, Color color);

std::string InOneLine(std::string text);  // for names: no line breaks between their words
std::string ClampWithEllipsis(std::string_view text, int maxLength);

}  // namespace foundation
