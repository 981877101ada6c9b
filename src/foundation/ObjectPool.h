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

// A component of a pooled view's outermost object that wants to know when the copy comes and goes. Copies
// made ahead of time get a first OnSpawn when they are made.
class IPoolable {
public:
    virtual ~IPoolable() = default;
    virtual void OnSpawn() = 0;
    virtual void OnDespawn() = 0;
};

enum class PoolParams {
    None = 0,
    Default = 1,
    WorldPosition = 4,       // position and rotation are those of the world and not of the parent
    DoNotDestroyOnLoad = 8,  // without a parent a copy survives the change of scenes
    ClearParent = 16,        // a copy given back leaves its parent, else it waits there for its next use
};
constexpr PoolParams operator|(PoolParams a, PoolParams b) {
    return static_cast<PoolParams>(static_cast<int>(a) | static_cast<int>(b));
}

// Hands out copies of view files and takes them back, so that list items, notices and effects are not built
// anew each time. A used copy still shows what was last written into it, so the code that spawns one must
// fill in everything.
class ObjectPool final {
public:
    ObjectPool(Stage& stage, Views& views, Clock& clock);
    ~ObjectPool() { DestroyPool(); }

    // Makes copies ahead of time. Does nothing for a view that has had copies before.
    void CreatePool(std::string_view view, int size, PoolParams params = PoolParams::Default);

    // The copy comes last in its parent and is as in its file, but moved and turned. Without a parent it
    // stands in front of all windows.
    Object& Spawn(std::string_view view, Object* parent, Vec2 position = {}, float rotation = 0,
                  PoolParams params = PoolParams::Default);
    Object& Spawn(std::string_view view, Object& parent, Vec2 position = {}) {
        return Spawn(view, &parent, position);
    }
    template<class T>
    T& Spawn(std::string_view view, Object& parent, Vec2 position = {}) {
        return Spawn(view, &parent, position).template Require<T>();
    }

    // Takes a copy back, after some seconds of real time if there is a delay. An object that did not come
    // from here is destroyed instead.
    void Recycle(Object* object, float delay = 0, PoolParams params = PoolParams::ClearParent);
    void Recycle(const Component* component, float delay = 0, PoolParams params = PoolParams::ClearParent);
    void Clear(const Object& parent);  // recycles its children, even those with a delay

    // Forgets a view and destroys its free copies. Those in use are destroyed, too; without `destroyObjects`
    // they belong to whoever has them.
    void RemovePool(std::string_view view, bool destroyObjects = true);
    void DestroyPool();  // all of them

    Lifetime life;

private:
    class Copy;
    struct Pool {
        std::vector<Ref<Object>> free;
        std::vector<Ref<Object>> all;
    };

    Object& Make(std::string_view view, Pool& pool, PoolParams params);
    Object& Root(bool persistent);  // of copies without a parent
    Object& Home(bool persistent);  // of the free ones
    Promise<> ReturnLater(Ref<Object> object, float delay, PoolParams params);
    void Return(Object& object, PoolParams params);
    void Cleanup();

    Stage& _stage;
    Views& _views;
    Clock& _clock;
    Ref<Object> _localRoot;   // goes with its scene
    Ref<Object> _globalRoot;  // survives a change of scenes
    std::map<std::string, Pool, std::less<>> _pools;
};

}  // namespace foundation
