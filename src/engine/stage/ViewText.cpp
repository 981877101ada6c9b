#include "engine/stage/ViewText.h"

#include "engine/core/Mistakes.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <utility>

namespace {

// The words of a line: a name, or key=value, where the value may be quoted.
class Words {
public:
    explicit Words(std::string_view text) : _rest(text) {}

    bool Next(ViewLine::Key& word, bool& hasValue) {
        const std::size_t begin = _rest.find_first_not_of(' ');
        if (begin == _rest.npos || IsComment(begin)) {
            return false;
        }
        _rest.remove_prefix(begin);
        const std::size_t end = std::min(_rest.find_first_of(" ="), _rest.size());
        word.name = _rest.substr(0, end);
        _rest.remove_prefix(end);
        hasValue = _rest.starts_with('=');
        word.value = hasValue ? Value() : "true";
        return true;
    }

private:
    bool IsComment(std::size_t at) const {
        return _rest[at] == '#' && (at + 1 == _rest.size() || _rest[at + 1] == ' ');
    }

    std::string Value() {
        _rest.remove_prefix(1);
        const bool quoted = _rest.starts_with('"');
        if (quoted) {
            _rest.remove_prefix(1);
        }
        const std::size_t end = std::min(_rest.find(quoted ? '"' : ' '), _rest.size());
        std::string value(_rest.substr(0, end));
        _rest.remove_prefix(std::min(end + quoted, _rest.size()));
        return value;
    }

    std::string_view _rest;
};

ViewLine ParseLine(std::string_view text, std::string where) {
    ViewLine line;
    line.where = std::move(where);
    Words words(text);
    ViewLine::Key word;
    bool hasValue = false;
    while (words.Next(word, hasValue)) {
        if (line.kind.empty()) {
            line.kind = word.name;
        } else if (line.name.empty() && line.keys.empty() && !hasValue) {
            line.name = word.name;
        } else {
            // A parameter without a value is empty, any other key without one is true.
            line.keys.push_back(line.kind == "param" && !hasValue ? ViewLine::Key{word.name, ""} : word);
        }
    }
    return line;
}

// Puts each line below the one it belongs to.
class Tree {
public:
    Tree(ViewText& view, Mistakes& mistakes) : _view(view), _mistakes(mistakes) {}

    void Add(ViewLine line, std::size_t depth) {
        if (line.kind == "param") {
            AddParameters(line);
        } else if (line.kind == "+" || line.kind == "-") {
            AddComponent(std::move(line), depth);
        } else if (depth == 0 && !_open.empty()) {
            _mistakes.Add(line.where, "a view file has one outermost object");
        } else {
            AddObject(std::move(line), depth);
        }
    }

private:
    void AddParameters(const ViewLine& line) {
        if (!line.name.empty()) {
            _view.parameters.push_back({line.name, ""});
        }
        for (const ViewLine::Key& key : line.keys) {
            _view.parameters.push_back(key);
        }
    }

    void AddObject(ViewLine line, std::size_t depth) {
        if (depth > _open.size()) {
            _mistakes.Add(line.where, "indented too far");
            depth = _open.size();
        }
        _open.resize(depth);
        ViewLine* place = &_view.top;
        if (depth > 0) {
            place = &_open.back()->below.emplace_back();
        }
        *place = std::move(line);
        _open.push_back(place);
    }

    // "+ Class field=value" below its object, then "- list key=value" for each record of its lists.
    void AddComponent(ViewLine line, std::size_t depth) {
        const bool record = line.kind == "-";
        line.kind = std::exchange(line.name, "");
        if (depth == 0 || depth > _open.size() || (record && _open[depth - 1]->components.empty())) {
            _mistakes.Add(line.where,
                          record ? "a record follows a component" : "a component stands below an object");
            return;
        }
        std::vector<ViewLine>& components = _open[depth - 1]->components;
        (record ? components.back().below : components).push_back(std::move(line));
    }

    ViewText& _view;
    Mistakes& _mistakes;
    std::vector<ViewLine*> _open;  // those above the next line; each stays put while others are added below
};

}  // namespace

std::optional<bool> ViewLine::IsOn(std::string_view value) {
    return value == "true" || value == "false" ? std::optional(value == "true") : std::nullopt;
}

const std::string* ViewLine::Find(const std::vector<Key>& keys, std::string_view name) {
    for (const Key& one : keys) {
        if (one.name == name) {
            return &one.value;
        }
    }
    return nullptr;
}

ViewText ParseView(std::string_view name, std::string_view text, Mistakes& mistakes) {
    ViewText view;
    view.name = name;
    Tree tree(view, mistakes);
    int number = 0;
    for (const std::string_view line : Lines(text)) {
        const std::size_t indent = std::min(line.find_first_not_of(' '), line.size());
        ViewLine parsed = ParseLine(line, std::string(name) + ".view:" + std::to_string(++number));
        if (!parsed.kind.empty()) {
            tree.Add(std::move(parsed), indent / 2);
        }
    }
    if (view.top.kind.empty()) {
        mistakes.Add(std::string(name) + ".view", "nothing in this file");
        view.top.kind = "box";
    }
    return view;
}
