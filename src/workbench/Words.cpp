#include "workbench/Words.h"

#include "engine/core/Mistakes.h"

#include <algorithm>
#include <cstdio>

namespace workbench {

namespace {

bool IsOption(std::string_view word) { return word.starts_with("--"); }

}  // namespace

bool Words::Option(std::string_view name, std::string& value) {
    return Option(name, value,
                  [](const std::string& text) { return text.empty() ? std::nullopt : std::optional(text); });
}

std::string Words::Next() {
    const auto word = std::ranges::find_if_not(_left, IsOption);
    std::string next;
    if (word != _left.end()) {
        next = std::move(*word);
        _left.erase(word);
    }
    return next;
}

bool Words::AreUnderstood() {
    if (!_left.empty()) {
        _mistakes += "unknown word \"" + _left[0] + "\"" + DidYouMean(_left[0], _known) + "\n";
    }
    if (!_mistakes.empty()) {
        std::fprintf(stderr, "%s%s\n", _mistakes.c_str(), usage);
    }
    return _mistakes.empty();
}

// Empty when no value follows the name. Of several, the last one counts.
std::optional<std::string> Words::Take(std::string_view name) {
    _known.push_back(name);
    std::optional<std::string> text;
    for (auto option = std::ranges::find(_left, name); option != _left.end();
         option = std::ranges::find(_left, name)) {
        const auto value = option + 1;
        const bool hasValue = value != _left.end() && !IsOption(*value);
        text = hasValue ? std::move(*value) : "";
        _left.erase(option, value + hasValue);
    }
    return text;
}

void Words::Refuse(std::string_view name, std::string_view text) {
    _mistakes += name;
    _mistakes += text.empty() ? " lacks its value\n" : " can't be \"" + std::string(text) + "\"\n";
}

}  // namespace workbench
