#include "engine/stage/Stage.h"

#include "engine/core/Expect.h"
#include "engine/core/Failure.h"
#include "engine/stage/Layout.h"

#include <algorithm>

namespace {

// For a walk during which the tree may change.
std::vector<Ref<Object>> ChildrenOf(const Object& object) {
    std::vector<Ref<Object>> children;
    for (const std::unique_ptr<Object>& child : object.Children()) {
        children.emplace_back(*child);
    }
    return children;
}

}  // namespace

struct Stage::Loaded {
    std::unique_ptr<Object> world;
    std::unique_ptr<Object> ui;
    std::unique_ptr<Object> overlay;
    Scene scene;

    Loaded(Stage& stage, std::string_view name)
        : world(stage.Construct("")),
          ui(stage.Construct("")),
          overlay(stage.Construct("")),
          scene{std::string(name), *world, *ui, *overlay} {
        for (Object* root : {world.get(), ui.get(), overlay.get()}) {
            root->_onStage = true;
        }
    }
};

Stage::Stage() : _kept(std::make_unique<Loaded>(*this, "Kept")), _open{&_kept->scene} {}

Stage::~Stage() {
    while (!_scenes.empty()) {
        CloseScene(_scenes.back()->scene);
    }
    for (std::unique_ptr<Object>* root : {&_kept->world, &_kept->ui, &_kept->overlay}) {
        Bury(std::move(*root));
    }
}

Scene& Stage::OpenScene(std::string_view name, Load load) {
    while (load == Load::Alone && !_scenes.empty()) {
        CloseScene(_scenes.back()->scene);
    }
    _scenes.push_back(std::make_unique<Loaded>(*this, name));
    _open.push_back(&_scenes.back()->scene);
    return *_open.back();
}

void Stage::CloseScene(Scene& scene) {
    const auto place =
        std::find_if(_scenes.begin(), _scenes.end(), [&](const auto& one) { return &one->scene == &scene; });
    Expect(place != _scenes.end(), "Only an open scene can be closed.");
    const std::unique_ptr<Loaded> closed = std::move(*place);
    _scenes.erase(place);
    std::erase(_open, &scene);
    for (std::unique_ptr<Object>* root : {&closed->overlay, &closed->ui, &closed->world}) {
        Bury(std::move(*root));
    }
}

Scene* Stage::FindScene(std::string_view name) const {
    for (const std::unique_ptr<Loaded>& loaded : _scenes) {
        if (loaded->scene.name == name) {
            return &loaded->scene;
        }
    }
    return nullptr;
}

void Stage::KeepAcrossScenes(Object& object) {
    const Object* root = &object;
    while (root->_parent) {
        root = root->_parent;
    }
    for (const std::unique_ptr<Loaded>& loaded : _scenes) {
        if (root == loaded->world.get()) {
            Keep(object, *loaded->world, *_kept->world);
        } else if (root == loaded->ui.get()) {
            Keep(object, *loaded->ui, *_kept->ui);
        } else if (root == loaded->overlay.get()) {
            Keep(object, *loaded->overlay, *_kept->overlay);
        }
    }
}

// An object that stood inside another one keeps its place on the screen.
void Stage::Keep(Object& object, Object& from, Object& to) {
    if (object._parent == &from) {
        object.SetParent(to);
        return;
    }
    Layout({}).Arrange(from, to._rect);  // the object may just have been made
    object.SetParent(to, Object::Keep::World);
    object._rect = {};  // so that the next layout reports every size
}

std::unique_ptr<Object> Stage::Construct(std::string_view name) {
    std::unique_ptr<Object> object(new Object(*this));
    object->name = name;
    return object;
}

Object& Stage::Enter(std::unique_ptr<Object> object, Object& parent) {
    Object& entered = *object;
    entered._parent = &parent;
    parent._children.push_back(std::move(object));
    if (parent._onStage) {
        const Ref<Object> alive(entered);
        Created(entered);
        if (alive) {
            RefreshEnabled(entered);
        }
    }
    return entered;
}

void Stage::Created(Object& object) {
    object._onStage = true;
    // These calls may add children and components, which are told of their creation separately.
    const std::vector<std::shared_ptr<Component>> components = object._components;
    const std::vector<Ref<Object>> children = ChildrenOf(object);
    for (const std::shared_ptr<Component>& component : components) {
        if (!Tracked::Alive(component->GetHandle())) {
            continue;
        }
        _components.push_back(component.get());
        component->_created = true;
        Guarded(object.name, [&] { component->Created(); });
    }
    for (const Ref<Object>& child : children) {
        if (child && !child->_onStage) {
            Created(*child);
        }
    }
}

void Stage::RefreshEnabled(Object& object) {
    const bool active = object.ActiveInHierarchy();
    const std::vector<std::shared_ptr<Component>> components = object._components;
    for (const std::shared_ptr<Component>& component : components) {
        SetEnabled(*component, component->_created && component->_on && active);
        if (object.ActiveInHierarchy() != active) {
            return;  // the component switched the object back, and that call has told everybody
        }
    }
    for (const Ref<Object>& child : ChildrenOf(object)) {
        if (child && child->_parent == &object) {
            RefreshEnabled(*child);
        }
    }
}

void Stage::SetEnabled(Component& component, bool enabled) {
    if (component._enabled == enabled || !Tracked::Alive(component.GetHandle())) {
        return;
    }
    component._enabled = enabled;
    Guarded(component._owner->name, [&] { enabled ? component.Enabled() : component.Disabled(); });
}

void Stage::Destroy(Object& object) {
    if (!Tracked::Alive(object.GetHandle())) {
        return;
    }
    Expect(object._parent, "The root of a scene goes with its scene.");
    Bury(object.TakeFromParent());
}

void Stage::Bury(std::unique_ptr<Object> object) {
    std::vector<std::shared_ptr<Component>> components;
    Forget(*object, components);
    _destroyed.push_back(std::move(object));
    // These calls may still put something into the dead objects; its components are never called.
    for (const std::shared_ptr<Component>& component : components) {
        const std::string& name = component->_owner->name;
        if (std::exchange(component->_enabled, false)) {
            Guarded(name, [&] { component->Disabled(); });
        }
        if (std::exchange(component->_created, false)) {
            Guarded(name, [&] { component->Destroyed(); });
        }
        component->life.End();
    }
}

// Gathers the components of the whole tree, parents first.
void Stage::Forget(Object& object, std::vector<std::shared_ptr<Component>>& components) {
    object.Forget();
    object._onStage = false;
    for (const std::shared_ptr<Component>& component : object._components) {
        component->Forget();
        components.push_back(component);
    }
    for (const std::unique_ptr<Object>& child : object._children) {
        Forget(*child, components);
    }
}

void Stage::Update(float deltaTime) {
    // Components made meanwhile begin with the next frame.
    const std::size_t count = _components.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component& component = *_components[i];
        if (component._enabled && !component._started) {
            component._started = true;
            Guarded(component._owner->name, [&] { component.Start(); });
        }
    }
    for (std::size_t i = 0; i < count; ++i) {
        Component& component = *_components[i];
        if (component._updates && component._enabled) {
            Guarded(component._owner->name, [&] { component.Update(deltaTime); });
        }
    }
}

void Stage::LateUpdate(float deltaTime) {
    const std::size_t count = _components.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component& component = *_components[i];
        if (component._lateUpdates && component._started && component._enabled) {
            Guarded(component._owner->name, [&] { component.LateUpdate(deltaTime); });
        }
    }
}

void Stage::LayoutDone() {
    const std::size_t count = _components.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component& component = *_components[i];
        if (component._layouts && component._enabled) {
            Guarded(component._owner->name, [&] { component.LayoutDone(); });
        }
    }
}

void Stage::FreeDestroyed() {
    // Destructors may destroy further objects.
    while (!_destroyed.empty()) {
        std::erase_if(_components, [](const Component* component) { return !component->_created; });
        std::vector<std::unique_ptr<Object>> destroyed = std::exchange(_destroyed, {});
    }
}
