#include "engine/stage/ViewFiller.h"

#include "engine/core/Color.h"
#include "engine/core/Mistakes.h"
#include "engine/core/Text.h"

#include <algorithm>

namespace {

// View files call a private member by its name without the underscore.
std::string_view Plain(std::string_view name) { return name.starts_with('_') ? name.substr(1) : name; }

std::optional<double> PartOf(std::string_view word, bool whole) {
    if (whole) {
        return ToNumber<int>(word);
    }
    return ToNumber<float>(word);
}

const ViewLine::Key* FindKey(const std::vector<ViewLine::Key>& keys, std::string_view name) {
    for (const ViewLine::Key& key : keys) {
        if (EqualIgnoreCase(Plain(key.name), Plain(name))) {
            return &key;
        }
    }
    return nullptr;
}

}  // namespace

ViewFiller::ViewFiller(const ViewComponent& component, const StandIn& standIn, Mistakes& mistakes)
    : _component(component), _standIn(standIn), _mistakes(mistakes) {
    _open.push_back({.name = component.className, .text = "", .keys = &component.fields});
}

void ViewFiller::Wrong(const std::string& what, std::string_view given,
                       std::span<const std::string_view> known) {
    std::string path;
    for (const Open& open : _open) {
        path += (path.empty() || open.name.starts_with('[') ? "" : ".") + open.name;
    }
    _mistakes.Add(_component.where, path + ": " + what, given, known);
}

bool ViewFiller::Enter(std::string_view name) {
    const KeyList* keys = _open.back().keys;
    const ViewLine::Key* key = keys ? FindKey(*keys, name) : nullptr;
    Open next{.name = std::string(Plain(name)), .text = key ? key->value : "", .given = key != nullptr};
    if (_open.size() == 1) {
        for (const auto& [list, fields] : _component.records) {
            if (EqualIgnoreCase(Plain(list), Plain(name))) {
                next.records.push_back(&fields);
            }
        }
        _known.emplace_back(Plain(name));
    }
    _open.push_back(std::move(next));
    return true;
}

bool ViewFiller::Record() {
    _open.push_back({.name = "", .text = "", .keys = _open.back().keys});
    return true;
}

std::optional<std::size_t> ViewFiller::List(std::size_t) {
    const Open list = _open.back();
    _open.push_back(list);
    _open.back().name = "";
    if (!list.records.empty()) {
        return list.records.size();
    }
    return list.given ? std::optional(Split(list.text, ',').size()) : std::nullopt;
}

void ViewFiller::Item(std::size_t index) {
    const Open& list = _open.back();
    Open item{.name = "[" + std::to_string(index) + "]", .text = ""};
    if (index < list.records.size()) {
        item.keys = list.records[index];
    } else if (list.given) {
        item.text = Split(list.text, ',')[index];
        item.given = true;
    }
    _open.push_back(std::move(item));
}

void ViewFiller::Bool(bool& value) {
    if (const std::string* text = Given()) {
        if (const std::optional<bool> isOn = ViewLine::IsOn(*text)) {
            value = *isOn;
        } else {
            Wrong("\"" + *text + "\" is neither true nor false");
        }
    }
}

void ViewFiller::Whole(std::int64_t& value, std::int64_t least, std::int64_t most) {
    if (const std::string* text = Given()) {
        const std::optional<std::int64_t> number = ToNumber<std::int64_t>(*text);
        if (number && *number >= least && *number <= most) {
            value = *number;
        } else {
            Wrong("\"" + *text + "\" is no whole number that fits");
        }
    }
}

void ViewFiller::Real(double& value, double most) {
    if (const std::string* text = Given()) {
        const std::optional<double> number = ToNumber<double>(*text);
        if (number && *number <= most && *number >= -most) {
            value = *number;
        } else {
            Wrong("\"" + *text + "\" is no number");
        }
    }
}

void ViewFiller::Text(std::string& value) {
    if (const std::string* text = Given()) {
        value = *text;
    }
}

void ViewFiller::Enum(std::int64_t& value, std::span<const EnumName> names) {
    if (const std::string* text = Given()) {
        if (const EnumName* name = FindName(names, *text)) {
            value = name->value;
        } else {
            Wrong(UnknownValue(*text, names));
        }
    }
}

void ViewFiller::Numbers(std::span<double> values, Together how) {
    const std::string* text = Given();
    if (!text) {
        return;
    }
    const std::vector<std::string_view> words = Split(*text, ',');
    for (std::size_t i = 0; i < values.size(); ++i) {
        const std::string_view word = words.empty() ? "" : words[std::min(i, words.size() - 1)];
        const std::optional<double> number = PartOf(word, how.whole);
        if (!number) {
            Wrong("\"" + *text + "\" are no numbers");
            return;
        }
        values[i] = *number;
    }
}

void ViewFiller::Tint(Color& value) {
    if (const std::string* text = Given()) {
        const std::optional<Color> color = Color::Parse(*text);
        if (color) {
            value = *color;
        } else {
            Wrong("\"" + *text + "\" is no colour");
        }
    }
}

void ViewFiller::Big(BigInt&) { Wrong("amounts don't stand in view files"); }
void ViewFiller::Date(DateTime&) { Wrong("dates don't stand in view files"); }
void ViewFiller::Span(Duration&) { Wrong("durations stand in view files as seconds"); }

std::optional<std::vector<std::string>> ViewFiller::Keys() {
    _open.push_back({.name = "", .text = ""});
    return std::nullopt;
}

std::optional<Fields::Pointee> ViewFiller::Pointer(ClassId, const std::type_info*, void*) {
    Wrong("data of the game doesn't stand in view files");
    return std::nullopt;
}

bool ViewFiller::Other(ClassId kind, void* value) {
    if (kind != IdOf<ViewReference>()) {
        Wrong("view files don't know this kind of value");
        return false;
    }
    const ViewReference& reference = *static_cast<ViewReference*>(value);
    const std::string& name = _open.back().given ? _open.back().text : _open.back().name;
    const auto named = _component.names->find(name);
    Object* object = name == "self"                     ? _component.object
                     : named == _component.names->end() ? nullptr
                                                        : named->second;
    const bool bound = object && reference.bind(reference.reference, *object);
    if (bound || (reference.optional && !_open.back().given) || name.empty()) {
        return true;
    }
    ReportMissing(name, reference, object != nullptr);
    if (!reference.optional) {
        reference.bind(reference.reference, _standIn(reference.id));
    }
    return true;
}

void ViewFiller::ReportMissing(const std::string& name, const ViewReference& reference, bool isThere) {
    if (isThere) {
        Wrong("the object \"" + name + "\" has no " + std::string(reference.wanted));
        return;
    }
    std::vector<std::string_view> known;
    for (const auto& [one, ignored] : *_component.names) {
        known.push_back(one);
    }
    Wrong("no object named \"" + name + "\" in this file", name, known);
}

void ViewFiller::ReportUnknown() {
    const std::vector<std::string_view> known(_known.begin(), _known.end());
    const auto check = [&](const std::string& name) {
        if (std::none_of(known.begin(), known.end(),
                         [&](std::string_view one) { return EqualIgnoreCase(one, Plain(name)); })) {
            _mistakes.Add(_component.where, _component.className + " has no field \"" + name + "\"", name,
                          known);
        }
    };
    for (const ViewLine::Key& key : _component.fields) {
        check(key.name);
    }
    for (const auto& [list, fields] : _component.records) {
        check(list);
    }
}
