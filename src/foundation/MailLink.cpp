#include "foundation/MailLink.h"

#include "engine/device/Device.h"

#include <fmt/format.h>

#include <string>

namespace foundation {

namespace {

std::string Encoded(std::string_view text) {
    constexpr std::string_view plain =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.!*()";
    std::string encoded;
    for (const char letter : text) {
        encoded += plain.find(letter) != plain.npos
                       ? std::string(1, letter)
                       : fmt::format("%{:02X}", static_cast<unsigned char>(letter));
    }
    return encoded;
}

}  // namespace

bool SendMail(IDevice& device, std::string_view email, std::string_view subject, std::string_view body) {
    return device.Open(fmt::format("mailto:{}?subject={}&body={}", email, Encoded(subject), Encoded(body)));
}

}  // namespace foundation
