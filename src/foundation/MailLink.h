#pragma once

#include <string_view>

class IDevice;

namespace foundation {

// Begins a mail without a file in the player's own program. False when he has none. The letter to the support
// goes by IDevice::Compose.
bool SendMail(IDevice& device, std::string_view email, std::string_view subject, std::string_view body);

}  // namespace foundation
