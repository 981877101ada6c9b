#pragma once

#include <string>
#include <string_view>

// Writes bytes as letters, six bits each. The last two of the 64 characters, and whether the text is padded
// with '=', depend on where the text is used.
class Base64Encoder {
public:
    constexpr Base64Encoder(char plus, char slash, bool padding)
        : _plus(plus), _slash(slash), _padding(padding) {}

    std::string ToBase(std::string_view bytes) const;

    // Reads both padded and bare text. A letter outside the set counts as 0.
    std::string FromBase(std::string_view text) const;

    static const Base64Encoder Default;
    static const Base64Encoder DefaultNoPadding;
    static const Base64Encoder UrlEncoding;
    static const Base64Encoder XmlEncoding;
    static const Base64Encoder RegExEncoding;
    static const Base64Encoder FileEncoding;

private:
    char Letter(unsigned bits) const;
    unsigned Bits(char letter) const;

    char _plus;
    char _slash;
    bool _padding;
};

inline constexpr Base64Encoder Base64Encoder::Default{'+', '/', true};
inline constexpr Base64Encoder Base64Encoder::DefaultNoPadding{'+', '/', false};
inline constexpr Base64Encoder Base64Encoder::UrlEncoding{'-', '_', false};
inline constexpr Base64Encoder Base64Encoder::XmlEncoding{'_', ':', false};
inline constexpr Base64Encoder Base64Encoder::RegExEncoding{'!', '-', false};
inline constexpr Base64Encoder Base64Encoder::FileEncoding{'+', '-', false};
