#include "engine/stage/ViewBuilder.h"

#include "engine/core/Mistakes.h"
#include "engine/stage/Button.h"
#include "engine/stage/Stage.h"

#include <algorithm>

namespace {

constexpr std::string_view basicKinds[] = {"box",   "row",   "column", "grid",  "image",
                                           "panel", "label", "button", "scroll"};
constexpr std::string_view basicKeys[] = {
    "at",      "pos",    "size",     "rect",    "inset", "pivot", "gap",     "pad",   "flex",  "align",
    "columns", "active", "pic",      "off",     "color", "alpha", "grey",    "rot",   "scale", "flip",
    "part",    "ring",   "term",     "text",    "font",  "wrap",  "layer",   "order", "tag",   "ground",
    "strike",  "stands", "scrolled", "outline", "solid", "sound", "refusal", "back",
};

bool IsBasic(std::string_view kind) {
    return std::find(std::begin(basicKinds), std::end(basicKinds), kind) != std::end(basicKinds);
}

// A view can hide parts whose parameter isn't given, such as a ribbon without a title.
bool IsGiven(std::string_view parameter) {
    return !parameter.empty() && parameter != "false" && parameter != "0";
}

bool IsWordCharacter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

}  // namespace

// One use of a view file. Its names are known inside it only.
struct ViewBuilder::File {
    const ViewText* text;
    std::vector<ViewLine::Key> parameters;
    std::map<std::string, Object*, std::less<>> names;
};

ViewBuilder::ViewBuilder(Stage& stage, const IViewTexts& texts, Mistakes& mistakes, const Dress& dress)
    : _stage(stage), _texts(texts), _mistakes(mistakes), _dress(dress) {}

ViewBuilder::~ViewBuilder() = default;

bool IsViewKey(std::string_view name) {
    return std::find(std::begin(basicKeys), std::end(basicKeys), name) != std::end(basicKeys);
}

std::unique_ptr<Object> ViewBuilder::Build(std::string_view name,
                                           const std::vector<ViewLine::Key>& parameters) {
    ViewLine line;
    line.where = name;
    line.kind = name;
    ViewKeys given(line.where, _mistakes);
    for (const ViewLine::Key& parameter : parameters) {
        given.Add(parameter.name, parameter.value);
    }
    return BuildLine(line, *_files.emplace_back(std::make_unique<File>()), &given, nullptr);
}

// Keys that are parameters of the file fill its lines; the others go to its outermost object.
std::unique_ptr<Object> ViewBuilder::BuildTemplate(const ViewLine& line, ViewKeys keys, Object* parent,
                                                   Object*& content) {
    const ViewText* text = _texts.Find(line.kind);
    if (!text) {
        std::vector<std::string_view> known = _texts.Names();
        known.insert(known.end(), std::begin(basicKinds), std::end(basicKinds));
        _mistakes.Add(line.where, "no view file \"" + line.kind + "\"", line.kind, known);
        return nullptr;
    }
    if (std::find(_building.begin(), _building.end(), text) != _building.end()) {
        _mistakes.Add(line.where, text->name + " stands in itself");
        return nullptr;
    }
    _building.push_back(text);
    std::unique_ptr<Object> built = BuildFile(*text, keys, parent, content);
    _building.pop_back();
    return built;
}

std::unique_ptr<Object> ViewBuilder::BuildFile(const ViewText& text, const ViewKeys& given, Object* parent,
                                               Object*& content) {
    File& file = *_files.emplace_back(std::make_unique<File>());
    file.text = &text;
    file.parameters = text.parameters;
    ViewKeys rest(given.Where(), _mistakes);
    for (const ViewLine::Key& key : given.All()) {
        const auto parameter = std::find_if(file.parameters.begin(), file.parameters.end(),
                                            [&](const ViewLine::Key& one) { return one.name == key.name; });
        if (parameter != file.parameters.end()) {
            parameter->value = key.value;
        } else if (IsViewKey(key.name)) {
            rest.Add(key.name, key.value);
        } else {
            std::vector<std::string_view> known(std::begin(basicKeys), std::end(basicKeys));
            for (const ViewLine::Key& one : text.parameters) {
                known.push_back(one.name);
            }
            _mistakes.Add(given.Where(), "template " + text.name + " has no parameter \"" + key.name + "\"",
                          key.name, known);
        }
    }
    std::unique_ptr<Object> top = BuildLine(text.top, file, &rest, parent);
    const auto named = file.names.find("content");
    content = named == file.names.end() ? top.get() : named->second;
    return top;
}

std::unique_ptr<Object> ViewBuilder::BuildLine(const ViewLine& line, File& file, const ViewKeys* given,
                                               Object* parent) {
    if (line.kind.starts_with('$')) {
        ViewLine named = line;
        named.kind = Filled(line.kind, file, line.where);
        return BuildLine(named, file, given, parent);
    }
    ViewKeys keys(line.where, _mistakes);
    for (const ViewLine::Key& key : line.keys) {
        std::string value = Filled(key.value, file, line.where);
        if (key.name == "active" && key.value.starts_with('$')) {
            value = IsGiven(value) ? "true" : "false";
        }
        keys.Add(key.name, std::move(value));
    }
    for (const ViewLine::Key& key : given ? given->All() : std::vector<ViewLine::Key>()) {
        keys.Add(key.name, key.value);
    }
    std::unique_ptr<Object> object;
    Object* content = nullptr;
    if (IsBasic(line.kind)) {
        for (const ViewLine::Key& key : keys.All()) {
            if (!IsViewKey(key.name)) {
                _mistakes.Add(line.where, "unknown key \"" + key.name + "\"", key.name, basicKeys);
            }
        }
        object = _stage.Construct("");
        object->_parent = parent;
        ApplyKeys(keys, line.kind, *object);
        _dress(*object, line.kind, keys);
        content = object.get();
    } else {
        object = BuildTemplate(line, std::move(keys), parent, content);
    }
    if (!object) {
        return nullptr;
    }
    if (content && content != object.get()) {
        object->_content = content;
    }
    object->name = line.name.empty() ? object->name : line.name;
    if (!line.name.empty() && !file.names.emplace(line.name, object.get()).second) {
        _mistakes.Add(line.where, "two objects are called \"" + line.name + "\"");
    }
    AddComponents(line, *object, file);
    for (const ViewLine& below : line.below) {
        if (std::unique_ptr<Object> child = BuildLine(below, file, nullptr, content)) {
            if (child->Find<Button>() && content->FindInParents<Button>()) {
                _mistakes.Add(below.where, "a button within a button takes the taps that are meant for it");
            }
            _stage.Enter(std::move(child), *content);
        }
    }
    return object;
}

void ViewBuilder::AddComponents(const ViewLine& line, Object& object, File& file) {
    const auto filled = [&](const std::vector<ViewLine::Key>& keys, const std::string& where) {
        std::vector<ViewLine::Key> fields = keys;
        for (ViewLine::Key& field : fields) {
            field.value = Filled(field.value, file, where);
        }
        return fields;
    };
    for (const ViewLine& component : line.components) {
        ViewComponent& added = _components.emplace_back();
        added.object = &object;
        added.where = component.where;
        added.className = Filled(component.kind, file, component.where);
        added.fields = filled(component.keys, component.where);
        added.names = &file.names;
        for (const ViewLine& record : component.below) {
            added.records.emplace_back(record.kind, filled(record.keys, record.where));
        }
    }
}

// "$icon" stands for the parameter "icon".
std::string ViewBuilder::Filled(const std::string& value, const File& file, const std::string& where) {
    std::string result;
    std::size_t begin = 0;
    for (std::size_t dollar = value.find('$'); dollar != value.npos; dollar = value.find('$', begin)) {
        std::size_t end = dollar + 1;
        while (end < value.size() && IsWordCharacter(value[end])) {
            ++end;
        }
        result += value.substr(begin, dollar - begin);
        begin = end;
        const std::string_view name = std::string_view(value).substr(dollar + 1, end - dollar - 1);
        if (const std::string* parameter = ViewLine::Find(file.parameters, name)) {
            result += *parameter;
        } else if (name.empty() || (name[0] >= '0' && name[0] <= '9')) {
            result += value.substr(dollar, end - dollar);  // a price
        } else {
            std::vector<std::string_view> known;
            for (const ViewLine::Key& one : file.parameters) {
                known.push_back(one.name);
            }
            _mistakes.Add(where, "no parameter \"" + std::string(name) + "\"", name, known);
        }
    }
    return result + value.substr(begin);
}
