#include "engine/stage/SceneObjectExtensions.h"

void AlignAs(Object& object, const Object& other, bool scale) {
    object.SetWorldPosition(other.WorldPosition());
    object.SetWorldRotation(other.WorldRotation());
    if (scale) {
        object.scale = other.scale;
    }
}

void CopyPRS(Object& object, const Object& item) { AlignAs(object, item, true); }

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
