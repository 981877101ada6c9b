#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

struct EnumName;

// Goes behind the message that nobody knows a word; empty when no known one is near.
std::string DidYouMean(std::string_view given, std::span<const std::string_view> known);
std::string UnknownValue(std::string_view given, std::span<const EnumName> known);  // the whole message

// What is wrong with a text of ours, each mistake named once with its place and, where one is near, the word
// that was probably meant.
class Mistakes {
public:
    void Add(std::string_view where, std::string text);
    void Add(std::string_view where, std::string text, std::string_view given,
             std::span<const std::string_view> known);
    const std::vector<std::string>& All() const { return _all; }

private:
    std::vector<std::string> _all;
};
