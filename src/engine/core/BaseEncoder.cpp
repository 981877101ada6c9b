#include "engine/core/BaseEncoder.h"

std::string BaseEncoder::ToBase(std::string_view bytes) const {
    std::string text(bytes.size() * _length, _digits[0]);
    for (std::size_t i = 0; i < bytes.size(); ++i) {
        std::size_t place = (i + 1) * _length;
        for (unsigned rest = static_cast<unsigned char>(bytes[i]); rest > 0; rest /= _digits.size()) {
            text[--place] = _digits[rest % _digits.size()];
        }
    }
    return text;
}

std::string BaseEncoder::FromBase(std::string_view text) const {
    std::string bytes;
    for (; text.size() >= _length; text.remove_prefix(_length)) {
        std::size_t value = 0;
        for (const char digit : text.substr(0, _length)) {
            const std::size_t found = _digits.find(digit);
            value = value * _digits.size() + (found == _digits.npos ? 0 : found);
        }
        bytes += static_cast<char>(value);
    }
    return bytes;
}
