#pragma once

#include <string>
#include <string_view>

// Fingerprints of bytes, in lower-case hexadecimal digits.
std::string Md5(std::string_view bytes);  // only where a server expects it: it can be forged
std::string Sha256(std::string_view bytes);

std::string NewUuid();  // drawn at random, such as "1b4e28ba-2fa1-41d2-883f-0016d3cca427"
