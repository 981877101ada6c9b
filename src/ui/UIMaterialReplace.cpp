#include "ui/UIMaterialReplace.h"

#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"

#include <algorithm>

namespace ui {

namespace {

bool Contains(const std::vector<Ref<Object>>& objects, const Object& object) {
    return std::any_of(objects.begin(), objects.end(),
                       [&](const Ref<Object>& one) { return one.Get() == &object; });
}

}  // namespace

void UIMaterialReplace::ReplaceData::Visit(Fields& f) { f("root", root)("includeChildren", includeChildren); }

void UIMaterialReplace::Visit(Fields& f) {
    f("objects", _objects)("excludeObjects", _excludeObjects)("material", _material);
    f("textMaterial", _textMaterial);
}

void UIMaterialReplace::SetReplaced() {
    SetNormal();
    for (const ReplaceData& one : _objects) {
        if (one.root && !Contains(_excludeObjects, *one.root)) {
            Replace(*one.root, one.includeChildren);
        }
    }
    if (_objects.empty()) {
        Replace(Owner(), true);
    }
}

void UIMaterialReplace::Replace(Object& object, bool includeChildren) {
    for (const Object* above = &object; above; above = above->Parent()) {
        if (Contains(_extraExcludedObjects, *above)) {
            return;
        }
    }
    Graphic* graphic = object.GetGraphic();
    if (graphic && !Contains(_excludeObjects, object)) {
        const Look look = object.Find<Label>() ? _textMaterial : _material;
        if (look != Look::Normal) {
            _replacedObjects.push_back({graphic, graphic->look});
            graphic->look = look;
        }
    }
    for (std::size_t i = 0; includeChildren && i < object.Children().size(); ++i) {
        Replace(*object.Children()[i], true);
    }
}

void UIMaterialReplace::SetNormal() {
    // Backwards, because a graphic below two of the roots was noted twice.
    for (; !_replacedObjects.empty(); _replacedObjects.pop_back()) {
        if (const ReplacedInfo& last = _replacedObjects.back(); last.graphic) {
            last.graphic->look = last.originalLook;
        }
    }
}

void UIMaterialReplace::SetObjectExcluded(Object& object, bool excludeFromFx) {
    const bool replaced = IsReplaced();
    SetNormal();
    std::erase(_extraExcludedObjects, Ref<Object>(object));
    if (excludeFromFx) {
        _extraExcludedObjects.emplace_back(object);
    }
    if (replaced) {
        SetReplaced();
    }
}

}  // namespace ui

template<>
Type Describe<ui::UIMaterialReplace>() {
    return Class<ui::UIMaterialReplace>("Ui.UIMaterialReplace");
}
