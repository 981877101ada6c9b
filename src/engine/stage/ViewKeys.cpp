#include "engine/stage/ViewKeys.h"

#include "engine/core/Mistakes.h"
#include "engine/core/Text.h"
#include "engine/stage/Object.h"

#include <algorithm>

namespace {

// The point of the parent that a word such as "top-left" names.
Vec2 PointOf(std::string_view at) {
    const auto has = [at](std::string_view word) { return at.find(word) != at.npos; };
    return {has("left") ? 0 : has("right") ? 1 : .5f, has("bottom") ? 0 : has("top") ? 1 : .5f};
}

void CheckAt(const ViewKeys& keys) {
    constexpr std::string_view known[] = {"center", "top", "bottom", "left", "right", "fill", "safe"};
    for (const std::string_view word : Split(keys.Text("at"), '-')) {
        if (std::ranges::find(known, word) == std::end(known)) {
            keys.GetMistakes().Add(keys.Where(), "at: unknown word \"" + std::string(word) + "\"", word,
                                   known);
        }
    }
}

void ApplyAt(const ViewKeys& keys, Place& place) {
    CheckAt(keys);
    const std::string_view at = keys.Text("at");
    const Vec2 point = PointOf(at);
    place.lower = place.upper = place.hold = point;
    place.safe = at == "safe";
    if (at.starts_with("fill") || place.safe) {
        const bool sideways = at.ends_with("left") || at.ends_with("right");
        const bool upright = at.ends_with("top") || at.ends_with("bottom");
        place.lower = {sideways ? point.x : 0, upright ? point.y : 0};
        place.upper = {sideways ? point.x : 1, upright ? point.y : 1};
    }
    if (keys.Has("pivot")) {
        place.hold = place.pivot = keys.Pair("pivot", {.5f, .5f});
    }
}

void ApplyPlace(const ViewKeys& keys, std::string_view kind, Object& object) {
    Place& place = object.place;
    ApplyAt(keys, place);
    const std::vector<float> size = keys.Numbers("size");
    if (!size.empty()) {
        // Pictures and texts work out their height themselves.
        const bool square = size.size() == 1 && kind != "label" && keys.Text("pic").empty();
        place.size = {size[0], size.size() > 1 ? size[1] : square ? size[0] : 0};
    }
    place.position = keys.Pair("pos", {});
    const std::vector<float> inset = keys.Numbers("inset");
    if (!inset.empty()) {
        const auto side = [&](std::size_t i) { return inset[i % inset.size()]; };
        place.inset = {side(0), side(1), side(2), side(3)};
    }
    if (const std::vector<float> rect = keys.Numbers("rect"); rect.size() == 4) {
        ApplyRect(rect, object.Parent() && object.Parent()->arrange.kind != Arrange::Kind::Free, place);
    } else if (!rect.empty()) {
        keys.GetMistakes().Add(keys.Where(), "rect needs x,y,width,height");
    }
    const std::vector<float> part = keys.Numbers("part");
    if (!part.empty()) {
        place.part = {part[0], part.size() > 1 ? part[1] : 1};
    }
    place.flex = keys.Number("flex", 0);
}

void ApplyArrange(const ViewKeys& keys, std::string_view kind, Arrange& arrange) {
    arrange.kind = kind == "row"      ? Arrange::Kind::Row
                   : kind == "column" ? Arrange::Kind::Column
                   : kind == "grid"   ? Arrange::Kind::Grid
                                      : Arrange::Kind::Free;
    if (arrange.kind != Arrange::Kind::Free) {
        const std::vector<float> align = keys.Numbers("align");
        arrange.gap = keys.Pair("gap", {});
        arrange.pad = keys.Pair("pad", {});
        arrange.align = {align.empty() ? .5f : align[0], align.size() > 1   ? align[1]
                                                         : kind == "column" ? 1
                                                                            : .5f};
        arrange.columns = static_cast<int>(keys.Number("columns", 3));
    }
    arrange.scrolled.y = keys.Number("scrolled", 0);
}

}  // namespace

void ViewKeys::Add(std::string_view name, std::string value) {
    for (ViewLine::Key& key : _keys) {
        if (key.name == name) {
            key.value = std::move(value);
            return;
        }
    }
    _keys.push_back({std::string(name), std::move(value)});
}

std::string_view ViewKeys::Text(std::string_view name) const {
    const std::string* value = Find(name);
    return value ? std::string_view(*value) : std::string_view();
}

bool ViewKeys::On(std::string_view name, bool otherwise) const {
    const std::string* value = Find(name);
    const std::optional<bool> isOn = value ? ViewLine::IsOn(*value) : otherwise;
    if (!isOn) {
        _mistakes->Add(_where, std::string(name) + ": \"" + *value + "\" is neither true nor false");
    }
    return isOn.value_or(otherwise);
}

float ViewKeys::Number(std::string_view name, float otherwise) const {
    const std::vector<float> numbers = Numbers(name);
    return numbers.empty() ? otherwise : numbers[0];
}

Vec2 ViewKeys::Pair(std::string_view name, Vec2 otherwise) const {
    const std::vector<float> numbers = Numbers(name);
    return numbers.empty() ? otherwise : Vec2(numbers[0], numbers.back());
}

std::vector<float> ViewKeys::Numbers(std::string_view name) const {
    std::vector<float> numbers;
    for (const std::string_view word : Split(Text(name), ',')) {
        if (const std::optional<float> number = ToNumber<float>(word)) {
            numbers.push_back(*number);
        } else {
            _mistakes->Add(_where, std::string(name) + ": \"" + std::string(word) + "\" is no number");
        }
    }
    return numbers;
}

void ApplyRect(const std::vector<float>& rect, bool arranged, Place& place) {
    place.lower = place.upper = {0, 1};
    place.hold = place.pivot = {.5f, .5f};
    place.size = {rect[2], rect[3]};
    place.position = arranged ? Vec2() : Vec2(rect[0] + rect[2] / 2, -rect[1] - rect[3] / 2);
}

void ApplyKeys(const ViewKeys& keys, std::string_view kind, Object& object) {
    ApplyPlace(keys, kind, object);
    ApplyArrange(keys, kind, object.arrange);
    object.rotation = keys.Number("rot", 0);
    const float scale = keys.Number("scale", 1);
    object.scale = {keys.On("flip") ? -scale : scale, scale};
    object.alpha = keys.Number("alpha", 1);
    object.layer = static_cast<int>(keys.Number("layer", 0));
    object.order = static_cast<int>(keys.Number("order", 0));
    object.tag = keys.Text("tag");
    object.ground = keys.On("ground");
    object.grey = keys.On("grey");
    object.SetActive(keys.On("active", true));
}
