#include "engine/stage/SceneObjectExtensions.h"

#include <cmath>

void AlignAs(Object& object, const Object& other, bool scale) {
    object.SetWorldPosition(other.WorldPosition());
    object.SetWorldRotation(other.WorldRotation());
    if (scale) {
        object.scale = other.scale;
    }
}

void CopyPRS(Object& object, const Object& item) { AlignAs(object, item, true); }

void RoundPosition(Object& object, bool includeChildren) {
    Vec2& position = object.place.position;
    position = {std::nearbyint(position.x), std::nearbyint(position.y)};
    if (includeChildren) {
        for (const std::unique_ptr<Object>& child : object.Children()) {
            RoundPosition(*child, true);
        }
    }
}

void SetTransformAfterOrBefore(Object& object, const Object& target, bool isBefore) {
    if (object.Parent() != target.Parent()) {
        object.SetParent(*target.Parent(), Object::Keep::World);
    }
    // An object that stood before the target leaves a gap that the target fills.
    const int place = target.SiblingIndex() - (object.SiblingIndex() < target.SiblingIndex() ? 1 : 0);
    object.SetSiblingIndex(isBefore ? place : place + 1);
}

std::string EngineName(const Component& component) {
    return component.Owner().Path() + " (" + ShortNameOf(typeid(component)) + ")";
}

void DestroyAllChildren(Object& object) {
    DestroyAllChildren(object, [](Object&) { return true; });
}

void DestroyAllChildren(Object& object, const Callback<bool(Object&)>& needRemoved) {
    for (std::size_t i = 0; i < object.Children().size();) {
        Object& child = *object.Children()[i];
        if (needRemoved(child)) {
            Destroy(child);
        } else {
            ++i;
        }
    }
}

void SetActive(std::span<const Ref<Object>> objects, bool isActive) {
    for (const Ref<Object>& object : objects) {
        if (object) {
            object->SetActive(isActive);
        }
    }
}
