#pragma once

#include "engine/core/Type.h"
#include "engine/stage/Component.h"
#include "engine/stage/Place.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Graphic;
class Stage;

// Something on the stage: a place in its parent, children that follow it, and components that make it do
// things. Everything on the screen is made of these, from a button's icon to the whole valley.
class Object final : public Tracked {
public:
    // What is kept when the parent changes: the place in the parent, the place on the screen, or nothing.
    enum class Keep { Local, World, Reset };
    enum class Inactive { Skip, Include };

    ~Object() override;

    std::string name;
    std::string tag;

    // Its own look and place. Code writes these; animations write `pose`.
    Place place;
    Arrange arrange;
    float rotation = 0;
    Vec2 scale{1, 1};
    float alpha = 1;    // of everything in it
    bool grey = false;  // everything in it loses its colour: it is closed, not owned or already taken
    Pose pose;

    // The order of drawing in the world: by the layer, then the order, then how far down the ground is, then
    // the place in the tree. An object marked as ground lends its y to everything in it, so that a figure
    // never mixes with its neighbour.
    int layer = 0;
    int order = 0;
    bool ground = false;

    Stage& OnStage() const { return *_stage; }
    std::string Path() const;  // for messages

    bool ActiveSelf() const { return _active; }
    bool ActiveInHierarchy() const;
    void SetActive(bool active);

    Object* Parent() const { return _parent; }
    std::span<const std::unique_ptr<Object>> Children() const { return _children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetLast();  // in front of its siblings
    void SetParent(Object& parent, Keep keep = Keep::Local);

    // The parent for things that are put into this object: in a template the object named "content",
    // otherwise this one.
    Object& Content() { return _content ? *_content : *this; }

    // A descendant by its name or by a path of names in which levels may be left out.
    Object* FindObject(std::string_view path, Inactive inactive = Inactive::Include) const;
    Object& RequireObject(std::string_view path) const;  // the same, but fails when there is none

    std::span<const std::shared_ptr<Component>> Components() const { return _components; }

    // By class or by interface, in the order in which they were added. Look things up once, in Created, and
    // keep a Ref.
    template<class T>
    T* Find() const;
    template<class T>
    T* FindInChildren(Inactive inactive = Inactive::Skip) const;  // this object first, then depth first
    template<class T>
    T* FindInParents() const;  // this object first
    template<class T>
    std::vector<T*> FindAllInChildren(Inactive inactive = Inactive::Skip) const;
    template<class T>
    T& Require() const;  // fails with the object's path when it is missing

    // Adds a behaviour while the game runs; those of a view are made with it.
    template<class T, class... A>
    T& Add(A&&... arguments);

    // Empty and active; for everything with content there are view files.
    Object& AddChild(std::string_view name);

    Graphic* GetGraphic() const { return _graphic; }  // null for objects that only hold others
    Rect Bounds() const { return _rect; }             // around its own 0,0, as the last layout found it
    Vec2 Position() const { return _anchor + place.position; }
    Matrix ToParent() const;
    Matrix ToRoot() const;
    Vec2 WorldPosition() const { return ToRoot().origin; }
    void SetWorldPosition(Vec2 position);
    float WorldRotation() const;
    void SetWorldRotation(float degrees);

private:
    friend Stage;
    friend class Layout;
    friend class ViewBuilder;
    friend class Views;

    explicit Object(Stage& stage) : _stage(&stage) {}

    std::unique_ptr<Object> TakeFromParent();
    void HoldInTheMiddle();
    void AddComponent(std::shared_ptr<Component> component);
    template<class T, class F>
    bool EachInChildren(Inactive inactive, const F& wanted) const;  // until `wanted` answers true

    Stage* _stage;
    Object* _parent = nullptr;
    std::vector<std::unique_ptr<Object>> _children;
    std::vector<std::shared_ptr<Component>> _components;
    bool _active = true;
    bool _onStage = false;  // a view under construction is not: its components have heard nothing yet
    Ref<Object> _content;
    Graphic* _graphic = nullptr;
    Vec2 _anchor;  // where its 0,0 would be without its own shift, in the parent's coordinates
    Rect _rect;
};

[[noreturn]] void FailMissingComponent(const Object& object, std::string_view className);

template<class T>
T* Object::Find() const {
    for (const std::shared_ptr<Component>& component : _components) {
        if (T* found = dynamic_cast<T*>(component.get())) {
            return found;
        }
    }
    return nullptr;
}

template<class T, class F>
bool Object::EachInChildren(Inactive inactive, const F& wanted) const {
    if (inactive == Inactive::Skip && !_active) {
        return false;
    }
    for (const std::shared_ptr<Component>& component : _components) {
        T* found = dynamic_cast<T*>(component.get());
        if (found && wanted(*found)) {
            return true;
        }
    }
    for (const std::unique_ptr<Object>& child : _children) {
        if (child->EachInChildren<T>(inactive, wanted)) {
            return true;
        }
    }
    return false;
}

template<class T>
T* Object::FindInChildren(Inactive inactive) const {
    T* first = nullptr;
    EachInChildren<T>(inactive, [&](T& found) { return (first = &found) != nullptr; });
    return first;
}

template<class T>
std::vector<T*> Object::FindAllInChildren(Inactive inactive) const {
    std::vector<T*> all;
    EachInChildren<T>(inactive, [&](T& found) { return all.push_back(&found), false; });
    return all;
}

template<class T>
T* Object::FindInParents() const {
    for (const Object* object = this; object; object = object->_parent) {
        if (T* found = object->Find<T>()) {
            return found;
        }
    }
    return nullptr;
}

template<class T>
T& Object::Require() const {
    if (T* found = Find<T>()) {
        return *found;
    }
    FailMissingComponent(*this, CompilerName<T>());
}

template<class T, class... A>
T& Object::Add(A&&... arguments) {
    auto component = std::make_shared<T>(std::forward<A>(arguments)...);
    T& added = *component;
    AddComponent(std::move(component));
    return added;
}
