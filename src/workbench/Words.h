#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace workbench {

// The words that were typed after a command. The command reads all that it knows; the rest were typed by
// mistake:
//
//     Words words({"--days", "30", "Peter"}, "./play economy [--days N] [NAME]");
//     words.Option("--days", days, ToNumber<int>);
//     const std::string name = words.Next();
//     if (!words.AreUnderstood()) {
//         return 1;
//     }
class Words {
public:
    Words(std::vector<std::string> words, const char* usage) : usage(usage), _left(std::move(words)) {}

    const char* const usage;  // of the command

    // Sets `value` to what follows an option, as `read` understands it: an optional, empty for a wrong value.
    // Returns whether the option was typed at all.
    template<class T, class F>
    bool Option(std::string_view name, T& value, F read) {
        const std::optional<std::string> text = Take(name);
        if (text) {
            if (const auto given = read(*text)) {
                value = *given;
            } else {
                Refuse(name, *text);
            }
        }
        return text.has_value();
    }
    bool Option(std::string_view name, std::string& value);

    // The next word that isn't an option, once those have been read; empty when there is none.
    std::string Next();

    // If not, it has printed what is wrong, and how the command is used.
    bool AreUnderstood();

private:
    std::optional<std::string> Take(std::string_view name);
    void Refuse(std::string_view name, std::string_view text);

    std::vector<std::string> _left;
    std::vector<std::string_view> _known;
    std::string _mistakes;
};

}  // namespace workbench
