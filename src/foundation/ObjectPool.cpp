#include "foundation/ObjectPool.h"

#include "engine/core/Clock.h"
#include "engine/core/Flow.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"

namespace foundation {

namespace {

constexpr bool Has(PoolParams params, PoolParams flag) {
    return (static_cast<int>(params) & static_cast<int>(flag)) != 0;
}

// The members of a copy's outermost object that its users may change.
struct Appearance {
    explicit Appearance(const Object& object)
        : name(object.name),
          place(object.place),
          rotation(object.rotation),
          scale(object.scale),
          alpha(object.alpha),
          grey(object.grey),
          layer(object.layer),
          order(object.order) {}

    void Renew(Object& object) const {
        object.name = name;
        object.place = place;
        object.rotation = rotation;
        object.scale = scale;
        object.alpha = alpha;
        object.grey = grey;
        object.layer = layer;
        object.order = order;
        object.pose = {};
    }

    std::string name;
    Place place;
    float rotation;
    Vec2 scale;
    float alpha;
    bool grey;
    int layer;
    int order;
};

}  // namespace

// Stands on each copy and knows to which view it belongs and how it looked when it was new.
class ObjectPool::Copy final : public Component {
public:
    Copy(std::string_view viewName, const Object& object) : view(viewName), fresh(object) {}

    enum class State { Free, Spawned, Returning };

    const std::string view;
    const Appearance fresh;
    State state = State::Free;
    int spawns = 0;
    bool persistent = false;
};

ObjectPool::ObjectPool(Stage& stage, Views& views, Clock& clock)
    : _stage(stage), _views(views), _clock(clock) {
    stage.sceneOpened.Subscribe(life, [this](Scene&) { Cleanup(); });
}

Object& ObjectPool::Root(bool persistent) {
    Ref<Object>& root = persistent ? _globalRoot : _localRoot;
    if (!root) {
        const std::vector<Scene*>& scenes = _stage.Scenes();
        root = (persistent ? scenes.front() : scenes.back())->overlay.AddChild("_LocalObjectPool");
        root->AddChild("free").SetActive(false);
    }
    return *root;
}

Object& ObjectPool::Home(bool persistent) { return *Root(persistent).Children().front(); }

void ObjectPool::CreatePool(std::string_view view, int size, PoolParams params) {
    const auto [place, isNew] = _pools.try_emplace(std::string(view));
    for (int i = 0; isNew && i < size; ++i) {
        Object& object = Make(view, place->second, params);
        if (IPoolable* poolable = object.Find<IPoolable>()) {
            poolable->OnSpawn();
        }
        place->second.free.emplace_back(object);
    }
}

Object& ObjectPool::Make(std::string_view view, Pool& pool, PoolParams params) {
    Object& object = _views.Instantiate(view, Home(Has(params, PoolParams::DoNotDestroyOnLoad)));
    object.SetActive(false);
    object.Add<Copy>(view, object);
    pool.all.emplace_back(object);
    return object;
}

Object& ObjectPool::Spawn(std::string_view view, Object* parent, Vec2 position, float rotation,
                          PoolParams params) {
    Pool& pool = _pools[std::string(view)];
    Object* object = nullptr;
    while (!object && !pool.free.empty()) {
        object = pool.free.back().Get();
        pool.free.pop_back();
    }
    if (!object) {
        object = &Make(view, pool, params);
    }
    Copy& copy = object->Require<Copy>();
    copy.state = Copy::State::Spawned;
    ++copy.spawns;
    copy.persistent = Has(params, PoolParams::DoNotDestroyOnLoad);
    copy.fresh.Renew(*object);
    Object& stands = parent ? *parent : Root(copy.persistent);
    if (Has(params, PoolParams::WorldPosition)) {
        object->SetParent(stands, Object::Keep::World);
        object->scale = copy.fresh.scale;
        object->SetWorldPosition(position);
        object->SetWorldRotation(rotation);
    } else {
        object->SetParent(stands);
        object->place.position += position;
        object->rotation += rotation;
    }
    object->SetActive(true);
    if (IPoolable* poolable = object->Find<IPoolable>()) {
        poolable->OnSpawn();
    }
    return *object;
}

void ObjectPool::Recycle(Object* object, float delay, PoolParams params) {
    if (!Ref<Object>(object)) {  // also while it is being destroyed
        LogWarning("Recycle component is null!");
        return;
    }
    Copy* copy = object->Find<Copy>();
    if (copy && copy->state != Copy::State::Spawned) {
        LogError(
            "You are trying to recycle a previously recycled object. Set null your variable after recycle to "
            "avoid this error");
        return;
    }
    if (copy) {
        copy->state = Copy::State::Returning;
    }
    if (delay > 0) {
        ReturnLater(object, delay, params);
    } else {
        Return(*object, params);
    }
}

void ObjectPool::Recycle(const Component* component, float delay, PoolParams params) {
    Recycle(component ? &component->Owner() : nullptr, delay, params);
}

void ObjectPool::Clear(const Object& parent) {
    for (std::size_t i = parent.Children().size(); i > 0; --i) {
        Return(*parent.Children()[i - 1], PoolParams::ClearParent);
    }
}

Promise<> ObjectPool::ReturnLater(Ref<Object> object, float delay, PoolParams params) {
    const Copy* copy = object->Find<Copy>();
    const int spawns = copy ? copy->spawns : 0;
    co_await _clock.Real(delay);
    // Meanwhile the copy's parent may have been cleared and the copy used again.
    if (!object || (copy && (copy->state != Copy::State::Returning || copy->spawns != spawns))) {
        co_return;
    }
    if (copy && !_pools.contains(copy->view)) {
        LogWarning("Pool dont exist this spawn instance!");
    }
    Return(*object, params);
}

void ObjectPool::Return(Object& object, PoolParams params) {
    Copy* copy = object.Find<Copy>();
    const auto pool = copy ? _pools.find(copy->view) : _pools.end();
    if (pool == _pools.end()) {
        Destroy(object);
        return;
    }
    if (std::exchange(copy->state, Copy::State::Free) != Copy::State::Free) {
        if (IPoolable* poolable = object.Find<IPoolable>()) {
            poolable->OnDespawn();
        }
        pool->second.free.emplace_back(object);
    }
    object.SetActive(false);
    if (Has(params, PoolParams::ClearParent)) {
        object.SetParent(Home(copy->persistent),
                         Has(params, PoolParams::WorldPosition) ? Object::Keep::World : Object::Keep::Local);
    }
}

void ObjectPool::RemovePool(std::string_view view, bool destroyObjects) {
    const auto place = _pools.find(view);
    if (place == _pools.end()) {
        return;
    }
    const Pool pool = std::move(place->second);
    _pools.erase(place);
    for (const Ref<Object>& object : destroyObjects ? pool.all : pool.free) {
        if (object) {
            Destroy(*object);
        }
    }
}

void ObjectPool::DestroyPool() {
    while (!_pools.empty()) {
        RemovePool(std::string(_pools.begin()->first));
    }
    for (const Ref<Object>& root : {_localRoot, _globalRoot}) {
        if (root) {
            Destroy(*root);
        }
    }
}

// Forgets the copies that died with their scene or parent.
void ObjectPool::Cleanup() {
    for (auto& [view, pool] : _pools) {
        for (std::vector<Ref<Object>>* copies : {&pool.free, &pool.all}) {
            std::erase_if(*copies, [](const Ref<Object>& copy) { return !copy; });
        }
    }
}

}  // namespace foundation

template<>
Type Describe<foundation::ObjectPool>() {
    return Class<foundation::ObjectPool>("Foundation.ObjectPool").Needs<Stage, Views, Clock>();
}
