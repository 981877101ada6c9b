#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

struct EnumName;

// To append to the message that a word is unknown; empty when no known word is close to it.
std::string DidYouMean(std::string_view given, std::span<const std::string_view> known);
std::string UnknownValue(std::string_view given, std::span<const EnumName> known);  // the whole message

// What is wrong with one of our own texts: each mistake once, with its place and, if a known word is close,
// the one that was probably meant.
class Mistakes {
public:
    void Add(std::string_view where, std::string text);
    void Add(std::string_view where, std::string text, std::string_view given,
             std::span<const std::string_view> known);
    const std::vector<std::string>& All() const { return _all; }

private:
    std::vector<std::string> _all;
};
