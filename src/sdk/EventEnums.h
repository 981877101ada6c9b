#pragma once

#include "definitions/EventPlacementType.h"
#include "economy/EventAdFormat.h"
#include "engine/core/EnumName.h"

namespace sdk {

// The servers read these names.

enum class EventAdAction { Show, ConfirmationWindow, Start, Finish, Click };
constexpr EnumName adActionNames[] = {{"show", 0}, {"click", 1}, {"start", 2}, {"finish", 3}, {"click", 4}};
constexpr std::span<const EnumName> NamesOf(EventAdAction) { return adActionNames; }

using definitions::EventPlacementType;
using economy::EventAdFormat;

enum class EventCurrencyType { Hard, Soft };
constexpr EnumName currencyTypeNames[] = {{"hard", 0}, {"soft", 1}};
constexpr std::span<const EnumName> NamesOf(EventCurrencyType) { return currencyTypeNames; }

enum class OfferStatus { Show, Click, Purch, Get };
constexpr EnumName offerStatusNames[] = {{"show", 0}, {"click", 1}, {"purch", 2}, {"get", 3}};
constexpr std::span<const EnumName> NamesOf(OfferStatus) { return offerStatusNames; }

enum class QuestProgress { Available, Start, Complete, Finish };  // sent in lower case
constexpr EnumName questProgressNames[] = {{"Available", 0}, {"Start", 1}, {"Complete", 2}, {"Finish", 3}};
constexpr std::span<const EnumName> NamesOf(QuestProgress) { return questProgressNames; }

enum class QuestType { Main, Daily, LimitedTimeEvent };
constexpr EnumName questTypeNames[] = {{"Main", 0}, {"Daily", 1}, {"LimitedTimeEvent", 2}};
constexpr std::span<const EnumName> NamesOf(QuestType) { return questTypeNames; }

enum class FocusReason { FocusIn, FocusOut };
constexpr EnumName focusReasonNames[] = {{"FocusIn", 0}, {"FocusOut", 1}};
constexpr std::span<const EnumName> NamesOf(FocusReason) { return focusReasonNames; }

// How the configuration in use was obtained.
enum class ConfigLoadType { Downloaded, Default, Saved, Reuse, None };
constexpr EnumName configLoadTypeNames[] = {
    {"downloaded", 0}, {"default", 1}, {"saved", 2}, {"reuse_downloaded", 3}, {"none", 4}};
constexpr std::span<const EnumName> NamesOf(ConfigLoadType) { return configLoadTypeNames; }

}  // namespace sdk
