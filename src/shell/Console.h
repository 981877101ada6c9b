#pragma once

#include "engine/core/Callback.h"

#include <deque>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace shell {

// The commands, pages and settings that developers can use while the game runs.
class Console {
public:
    struct Action {
        std::string name;
        Callback<void()> run;
    };

    // A text to look something up in. While the page is open, its text is made anew in each frame.
    struct Page {
        std::string name;
        Callback<std::string()> text;
    };

    // A setting for developers: a switch, or a text to type. Each run begins with its default.
    struct Variable {
        std::string name;
        std::variant<bool, std::string> value;
    };

    void RegisterAction(std::string_view name, Callback<void()> run);
    void Run(std::string_view name) const;  // does nothing when there is none of that name

    const std::vector<Action>& Actions() const { return _actions; }

    Variable& RegisterVariable(Variable variable) { return _variables.emplace_back(std::move(variable)); }
    std::deque<Variable>& Variables() { return _variables; }

    void RegisterPage(Page page) { _pages.push_back(std::move(page)); }
    const std::vector<Page>& Pages() const { return _pages; }

private:
    std::vector<Action> _actions;
    std::deque<Variable> _variables;  // a deque never moves them
    std::vector<Page> _pages;
};

}  // namespace shell
