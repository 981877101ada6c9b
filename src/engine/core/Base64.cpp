#include "engine/core/Base64.h"

#include <algorithm>

namespace {

constexpr std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

unsigned Byte(std::string_view bytes, std::size_t at) {
    return at < bytes.size() ? static_cast<unsigned char>(bytes[at]) : 0;
}

}  // namespace

char Base64Encoder::Letter(unsigned bits) const {
    return bits < letters.size() ? letters[bits] : bits == letters.size() ? _plus : _slash;
}

unsigned Base64Encoder::Bits(char letter) const {
    if (letter == _plus || letter == _slash) {
        return letter == _plus ? 62 : 63;
    }
    const std::size_t place = letters.find(letter);
    return place == letters.npos ? 0 : static_cast<unsigned>(place);
}

std::string Base64Encoder::ToBase(std::string_view bytes) const {
    std::string text;
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        const unsigned group = Byte(bytes, i) << 16 | Byte(bytes, i + 1) << 8 | Byte(bytes, i + 2);
        const std::size_t used = std::min<std::size_t>(bytes.size() - i, 3) + 1;
        for (std::size_t letter = 0; letter < 4; ++letter) {
            if (letter < used) {
                text += Letter(group >> (18 - 6 * letter) & 63);
            } else if (_padding) {
                text += '=';
            }
        }
    }
    return text;
}

std::string Base64Encoder::FromBase(std::string_view text) const {
    while (text.ends_with('=')) {
        text.remove_suffix(1);
    }
    std::string bytes;
    unsigned group = 0;
    int bits = 0;
    for (const char letter : text) {
        group = group << 6 | Bits(letter);
        bits += 6;
        if (bits >= 8) {
            bits -= 8;
            bytes += static_cast<char>(group >> bits & 255);
        }
    }
    return bytes;
}
