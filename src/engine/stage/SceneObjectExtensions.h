#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Log.h"
#include "engine/stage/Stage.h"

// A component of a descendant. Null, and a line in the log, when either is missing.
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
T& GetOrAddComponent(Object& object) {
    T* found = object.Find<T>();
    return found ? *found : object.Add<T>();
}

// The components of its children and, on request, of everything below them, parents first.
template<class T>
std::vector<T*> ChildrenOfType(const Object& object, bool recursive) {
    std::vector<T*> all;
    for (const std::unique_ptr<Object>& child : object.Children()) {
        if (T* found = child->Find<T>()) {
            all.push_back(found);
        }
        if (recursive) {
            const std::vector<T*> below = ChildrenOfType<T>(*child, true);
            all.insert(all.end(), below.begin(), below.end());
        }
    }
    return all;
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

void RoundPosition(Object& object, bool includeChildren);  // to whole units of its parent

// Puts the object beside the target. If that changes its parent, it keeps its place on the screen.
void SetTransformAfterOrBefore(Object& object, const Object& target, bool isBefore);

std::string EngineName(const Component& component);  // for messages: "/valley/cow (AnimalAnimator)"

void DestroyAllChildren(Object& object);
void DestroyAllChildren(Object& object, const Callback<bool(Object&)>& needRemoved);
void SetActive(std::span<const Ref<Object>> objects, bool isActive);  // those that exist
