#include "foundation/ObjectPool.h"

#include "engine/core/Clock.h"
#include "engine/core/Flow.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"

namespace foundation {

// Stands on each copy and knows where it belongs and how it stood when it was new.
class ObjectPool::Copy final : public Component {
public:
    Copy(std::string_view viewName, const Object& object)
        : view(viewName),
          _place(object.place),
          _rotation(object.rotation),
          _scale(object.scale),
          _alpha(object.alpha) {}

    void Renew(Vec2 position) const {
        Object& object = Owner();
        object.place = _place;
        object.place.position += position;
        object.rotation = _rotation;
        object.scale = _scale;
        object.alpha = _alpha;
    }

    const std::string view;
    bool spawned = false;  // until somebody recycles it, even if that has a delay

private:
    const Place _place;
    const float _rotation;
    const Vec2 _scale;
    const float _alpha;
};

ObjectPool::ObjectPool(Stage& stage, Views& views, Clock& clock)
    : _views(views), _clock(clock), _home(stage.Scenes().front()->ui.AddChild("_LocalObjectPool")) {
    _home.SetActive(false);
}

ObjectPool::~ObjectPool() { Destroy(_home); }

void ObjectPool::CreatePool(std::string_view view, int size) {
    const auto [free, isNew] = _free.try_emplace(std::string(view));
    for (int i = 0; isNew && i < size; ++i) {
        free->second.emplace_back(Make(view));
    }
}

Object& ObjectPool::Make(std::string_view view) {
    Object& object = _views.Instantiate(view, _home);
    object.Add<Copy>(view, object);
    return object;
}

Object& ObjectPool::Spawn(std::string_view view, Object& parent, Vec2 position) {
    std::vector<Ref<Object>>& free = _free[std::string(view)];
    Object* object = nullptr;
    while (!object && !free.empty()) {
        object = free.back().Get();
        free.pop_back();
    }
    if (!object) {
        object = &Make(view);
    }
    Copy& copy = object->Require<Copy>();
    copy.spawned = true;
    copy.Renew(position);
    object->SetActive(true);
    object->SetParent(parent);
    if (IPoolable* poolable = object->Find<IPoolable>()) {
        poolable->OnSpawn();
    }
    return *object;
}

void ObjectPool::Recycle(Object* object, float delay) {
    if (!Ref<Object>(object)) {  // also when it is just being destroyed
        LogWarning("Recycle component is null!");
        return;
    }
    if (Copy* copy = object->Find<Copy>(); copy && !std::exchange(copy->spawned, false)) {
        LogError(
            "You are trying to recycle a previously recycled object. Set null your variable after recycle to "
            "avoid this error");
        return;
    }
    if (delay > 0) {
        ReturnLater(object, delay);
    } else {
        Return(*object);
    }
}

void ObjectPool::Recycle(const Component* component, float delay) {
    Recycle(component ? &component->Owner() : nullptr, delay);
}

void ObjectPool::Clear(const Object& parent) {
    for (std::size_t i = parent.Children().size(); i > 0; --i) {
        Recycle(parent.Children()[i - 1].get());
    }
}

Promise<> ObjectPool::ReturnLater(Ref<Object> object, float delay) {
    co_await _clock.Real(delay);
    if (object) {
        Return(*object);
    }
}

void ObjectPool::Return(Object& object) {
    const Copy* copy = object.Find<Copy>();
    if (!copy) {
        Destroy(object);
        return;
    }
    if (IPoolable* poolable = object.Find<IPoolable>()) {
        poolable->OnDespawn();
    }
    object.SetParent(_home);
    _free[copy->view].emplace_back(object);
}

}  // namespace foundation

template<>
Type Describe<foundation::ObjectPool>() {
    return Class<foundation::ObjectPool>("Foundation.ObjectPool").Needs<Stage, Views, Clock>();
}
