#pragma once

#include <string_view>

class IDevice;

namespace foundation {

// Starts an email without attachments in the player's own mail program. False when there is none. Nothing
// uses it yet: emails to support go through IDevice::Compose.
bool SendMail(IDevice& device, std::string_view email, std::string_view subject, std::string_view body);

}  // namespace foundation
