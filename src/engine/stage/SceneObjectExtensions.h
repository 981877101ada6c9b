#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Log.h"
#include "engine/stage/Stage.h"

// Of a descendant. Null and a line in the log when it or its component is missing.
template<class T>
T* GetExistingComponent(const Object& object, std::string_view childName) {
    const Object* child = object.FindObject(childName);
    T* found = child ? child->Find<T>() : nullptr;
    if (!found) {
        LogError(object.name + ": required component or child object not found: '" + std::string(childName) +
                 "'." + ShortNameOf(typeid(T)));
    }
    return found;
}

template<class T>
void DisableComponent(const Object& object) {
    if (T* found = object.Find<T>()) {
        found->SetOn(false);
    }
}

// Below all roots, in inactive objects too.
template<class T>
std::vector<T*> FindObjectsOfTypeAll(const Stage& stage) {
    std::vector<T*> all;
    for (const Scene* scene : stage.Scenes()) {
        for (const Object* root : {&scene->world, &scene->ui, &scene->overlay}) {
            for (T* found : root->FindAllInChildren<T>(Object::Inactive::Include)) {
                all.push_back(found);
            }
        }
    }
    return all;
}

void AlignAs(Object& object, const Object& other, bool scale = false);  // place and rotation on the screen
void CopyPRS(Object& object, const Object& item);                       // and the scale in its parent

void DestroyAllChildren(Object& object);
void DestroyAllChildren(Object& object, const Callback<bool(Object&)>& needRemoved);
void SetActive(std::span<const Ref<Object>> objects, bool isActive);  // those that exist
