#pragma once

#include <string>
#include <string_view>

// Writes each byte as a number of fixed length in the given digits: "0AFF" or "010255". Nothing uses it yet.
class BaseEncoder {
public:
    explicit constexpr BaseEncoder(std::string_view digits) : _digits(digits) {
        for (std::size_t values = 1; values < 256; values *= digits.size()) {
            ++_length;
        }
    }

    std::string ToBase(std::string_view bytes) const;

    // A letter that is none of the digits counts as 0; an unfinished number at the end is ignored.
    std::string FromBase(std::string_view text) const;

    static const BaseEncoder Base7;  // eight digits, despite its name
    static const BaseEncoder Base10;
    static const BaseEncoder Base16;
    static const BaseEncoder Base52;
    static const BaseEncoder Base62;

private:
    std::string_view _digits;
    std::size_t _length = 0;  // of one byte
};

inline constexpr BaseEncoder BaseEncoder::Base7{"01234567"};
inline constexpr BaseEncoder BaseEncoder::Base10{"0123456789"};
inline constexpr BaseEncoder BaseEncoder::Base16{"0123456789ABCDEF"};
inline constexpr BaseEncoder BaseEncoder::Base52{"ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz"};
inline constexpr BaseEncoder BaseEncoder::Base62{
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789"};
