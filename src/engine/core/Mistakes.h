#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

struct EnumName;

// A suggestion to append to a message about an unknown word; empty when no known word is close to it.
std::string DidYouMean(std::string_view given, std::span<const std::string_view> known);
std::string UnknownValue(std::string_view given, std::span<const EnumName> known);  // the whole message

// The mistakes in one of our own texts: each once, with its place and, if a known word is close, the one that
// was probably meant.
class Mistakes {
public:
    void Add(std::string_view where, std::string text);
    void Add(std::string_view where, std::string text, std::string_view given,
             std::span<const std::string_view> known);
    const std::vector<std::string>& All() const { return _all; }

private:
    std::vector<std::string> _all;
};
