#pragma once

#include <string_view>

class IDevice;

namespace foundation {

// Begins a mail in the player's own program. False when he has none.
bool SendMail(IDevice& device, std::string_view email, std::string_view subject, std::string_view body);

}  // namespace foundation
