#pragma once

#include "engine/core/Promise.h"
#include "engine/stage/Object.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

class Clock;
class Views;

namespace foundation {

// A component of a pooled view's outermost object that wants to know when the copy comes and goes.
class IPoolable {
public:
    virtual ~IPoolable() = default;
    virtual void OnSpawn() = 0;
    virtual void OnDespawn() = 0;
};

// Hands out copies of view files and takes them back, so that list items, notices and effects are not built
// anew each time. A used copy still shows what was last written to it: whoever spawns one fills all of it.
class ObjectPool final {
public:
    ObjectPool(Stage& stage, Views& views, Clock& clock);
    ~ObjectPool();  // with all free copies

    // Makes copies ahead of time. Does nothing for a view that has had copies before.
    void CreatePool(std::string_view view, int size);

    // Last in its parent and as its file has it, but moved by `position`.
    Object& Spawn(std::string_view view, Object& parent, Vec2 position = {});
    template<class T>
    T& Spawn(std::string_view view, Object& parent, Vec2 position = {}) {
        return Spawn(view, parent, position).Require<T>();
    }

    // Takes a copy back, after some seconds of real time if there is a delay. What did not come from here is
    // destroyed instead.
    void Recycle(Object* object, float delay = 0);
    void Recycle(const Component* component, float delay = 0);
    void Clear(const Object& parent);  // recycles its children

    Lifetime life;

private:
    class Copy;

    Object& Make(std::string_view view);
    Promise<> ReturnLater(Ref<Object> object, float delay);
    void Return(Object& object);

    Views& _views;
    Clock& _clock;
    Object& _home;  // of the free copies; no change of scenes reaches it
    std::map<std::string, std::vector<Ref<Object>>, std::less<>> _free;
};

}  // namespace foundation
