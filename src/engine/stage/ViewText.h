#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Mistakes;

// One line of a view file and what is indented below it.
struct ViewLine {
    struct Key {
        std::string name;
        std::string value;  // "true" when the line gives none
    };

    static std::optional<bool> IsOn(std::string_view value);  // empty for anything but "true" and "false"
    // The value; null when no key has that name.
    static const std::string* Find(const std::vector<Key>& keys, std::string_view name);
    const std::string* Find(std::string_view key) const { return Find(keys, key); }

    std::string where;  // "Shop.view:12"
    std::string kind;   // a basic kind, another view file, a component's class or one of its lists
    std::string name;   // "" when nothing refers to it
    std::vector<Key> keys;
    std::vector<ViewLine> below;
    std::vector<ViewLine> components;  // lines with a plus; below them the records of lists, with a minus
};

struct ViewText {
    std::string name;  // the file's, without its ending
    std::vector<ViewLine::Key> parameters;
    ViewLine top;
};

// Reads as much as it can: a broken line is reported and left out, the rest stays.
ViewText ParseView(std::string_view name, std::string_view text, Mistakes& mistakes);
