#include "workbench/Samples.h"

#include "engine/core/Text.h"
#include "engine/stage/Button.h"
#include "engine/stage/Image.h"
#include "engine/stage/Label.h"
#include "engine/stage/Views.h"

#include <algorithm>

namespace workbench {

namespace {

bool IsNumber(std::string_view value) {
    return !value.empty() && value.find_first_not_of("0123456789.,-") == value.npos;
}

void SetPart(Object& object, std::string_view value) {
    const std::vector<std::string_view> parts = Split(value, ',');
    object.place.part = {ToNumber<float>(parts[0]).value_or(1),
                         parts.size() > 1 ? ToNumber<float>(parts[1]).value_or(1) : 1};
}

// "soft=186": the kind of object decides what the value means.
void Write(Object& object, const std::string& value) {
    object.SetActive(value != "false");
    if (value == "true" || value == "false") {
        return;
    }
    if (Label* label = object.Find<Label>()) {
        label->SetText(value);
    } else if (IsNumber(value)) {
        SetPart(object, value);
    } else if (object.GetGraphic()) {
        object.GetGraphic()->SetPicture(value);
    }
}

// Keys that mean the same as in a view file, for an object that already exists.
bool Change(Object& object, const ViewLine::Key& key, Mistakes& mistakes, const std::string& where) {
    ViewKeys keys(where, mistakes);
    keys.Add(key.name, key.value);
    if (key.name == "active") {
        object.SetActive(keys.On("active"));
    } else if (key.name == "text" || key.name == "term") {
        Label* label = object.FindInChildren<Label>(Object::Inactive::Include);
        if (label && key.name == "text") {
            label->SetText(key.value);
        } else if (label) {
            label->SetTerm(key.value);
        }
    } else if (key.name == "pic" && object.GetGraphic()) {
        object.GetGraphic()->SetPicture(key.value);
    } else if (key.name == "color" && object.GetGraphic()) {
        object.GetGraphic()->color = Color::Parse(key.value).value_or(Color());
    } else if (key.name == "grey") {
        object.grey = keys.On("grey");
    } else if (key.name == "size") {
        object.place.size = keys.Pair("size", {});
    } else if (key.name == "pos") {
        object.place.position = keys.Pair("pos", {});
    } else if (key.name == "part") {
        SetPart(object, key.value);
    } else if (key.name == "scrolled") {
        object.arrange.scrolled.y = keys.Number("scrolled", 0);
    } else if (key.name == "disabled") {
        if (Button* button = object.FindInChildren<Button>(Object::Inactive::Include)) {
            button->SetInteractable(!keys.On("disabled"));
        }
    } else if (const std::vector<float> place = keys.Numbers("rect"); place.size() == 4) {
        ApplyRect(place, false, object.place);
    } else {
        return false;
    }
    return true;
}

bool HasObject(const ViewLine& line, std::string_view name) {
    return line.name == name || std::any_of(line.below.begin(), line.below.end(),
                                            [name](const ViewLine& one) { return HasObject(one, name); });
}

Object* FindNamed(Object& object, std::string_view name) {
    return name == "." ? &object : name == "content" ? &object.Content() : object.FindObject(name);
}

}  // namespace

Samples::Samples(std::string_view text) {
    while (!text.empty()) {
        // A sample goes on as long as its lines are indented.
        std::size_t end = text.find('\n');
        while (end != text.npos && end + 1 < text.size() && text[end + 1] == ' ') {
            end = text.find('\n', end + 1);
        }
        const std::string_view block = text.substr(0, end);
        if (!block.empty() && block[0] != '#' && block[0] != '\n') {
            _samples.push_back(ParseView("samples", block, _mistakes));
        }
        text.remove_prefix(end == text.npos ? text.size() : end + 1);
    }
}

const ViewLine* Samples::Find(std::string_view name) const {
    const auto found = std::find_if(_samples.begin(), _samples.end(),
                                    [name](const ViewText& one) { return one.top.kind == name; });
    return found == _samples.end() ? nullptr : &found->top;
}

std::vector<std::string_view> Samples::Names() const {
    std::vector<std::string_view> names;
    for (const ViewText& sample : _samples) {
        names.push_back(sample.top.kind);
    }
    return names;
}

Object& Samples::Show(const ViewLine& sample, Object& parent, Views& views) {
    const ViewText* text = views.Find(sample.name);
    Views::Parameters parameters;
    ViewLine rest = sample;
    rest.keys.clear();
    for (const ViewLine::Key& key : sample.keys) {
        const bool inner = text && HasObject(text->top, key.name);
        const bool parameter = text && ViewLine::Find(text->parameters, key.name);
        const bool given = parameter || (IsViewKey(key.name) && !inner);
        (given ? parameters : rest.keys).push_back(key);
    }
    Object& object = views.Instantiate(sample.name, parent, parameters);
    Fill(object, rest, views);
    return object;
}

void Samples::Fill(Object& object, const ViewLine& line, Views& views) {
    for (const ViewLine::Key& key : line.keys) {
        if (Object* inner = object.FindObject(key.name)) {
            Write(*inner, key.value);
        } else if (!Change(object, key, _mistakes, line.where) && key.name != "times") {
            _mistakes.Add(line.where, "no object \"" + key.name + "\"");
        }
    }
    for (const ViewLine& below : line.below) {
        Object* inner = FindNamed(object, below.kind);
        if (!inner) {
            _mistakes.Add(below.where, "no object \"" + below.kind + "\"");
        } else if (below.name.empty()) {
            Fill(*inner, below, views);
        } else {
            const std::string* times = below.Find("times");
            for (int i = times ? ToNumber<int>(*times).value_or(1) : 1; i > 0; --i) {
                Show(below, inner->Content(), views);
            }
        }
    }
}

}  // namespace workbench
