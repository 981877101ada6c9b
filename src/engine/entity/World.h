#pragma once

#include "engine/core/Signal.h"
#include "engine/entity/Entity.h"

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

class Collector;
class Group;

// What a group looks for: `All<Opened, BuildingConfig>().None<Cleanup>()`.
struct Query {
    template<class... T>
    Query& None() {
        (none.Set(NumberOf<T>()), ...);
        return *this;
    }
    template<class... T>
    Query& Any() {
        (any.Set(NumberOf<T>()), ...);
        return *this;
    }

    bool Matches(const KindSet& kinds) const {
        return kinds.HoldsAll(all) && (any.Empty() || kinds.HoldsAny(any)) && !kinds.HoldsAny(none);
    }
    bool operator==(const Query&) const = default;

    KindSet all;
    KindSet any;
    KindSet none;
};

template<class... T>
Query All() {
    Query query;
    (query.all.Set(NumberOf<T>()), ...);
    return query;
}

// What happened to an entity, as the listeners of a group hear it.
class Change {
public:
    Entity entity;

    // The component as it was before, and as it is now. Null when there is none.
    template<class T>
    const T* Before() const {
        return static_cast<const T*>(_kind == NumberOf<T>() ? _before : At(NumberOf<T>()));
    }
    template<class T>
    const T* After() const {
        return static_cast<const T*>(_destroyed               ? nullptr
                                     : _kind == NumberOf<T>() ? _after
                                                              : At(NumberOf<T>()));
    }

private:
    friend World;

    const void* At(int kind) const { return _components[kind]; }

    int _kind = -1;
    const void* _before = nullptr;
    const void* _after = nullptr;
    void* const* _components = nullptr;
    bool _destroyed = false;
};

// The entities that match a query, in the order in which they came to match it. A walk shows the members as
// they were when it began; those that left or died meanwhile are still visited.
class Group {
public:
    Signal<const Change&> added;
    Signal<const Change&> removed;
    Signal<const Change&> updated;  // after removed and added, when a component was replaced

    std::size_t Size() const { return _members->list.size(); }
    bool Empty() const { return Size() == 0; }
    Entity First() const { return Empty() ? Entity() : _members->list.front(); }
    bool Has(Entity entity) const;

    class Walk;
    Walk begin() const;
    std::nullptr_t end() const { return nullptr; }

private:
    friend Collector;
    friend World;

    struct Members {
        std::vector<Entity> list;
        int walks = 0;
    };

    explicit Group(const Query& query) : _query(query), _members(std::make_unique<Members>()) {}

    void Collect(Entity entity, int on) const;
    Members& Changeable();  // leaves the list of a running walk alone

    Query _query;
    mutable std::unique_ptr<Members> _members;
    mutable std::vector<std::unique_ptr<Members>>
        _spare;  // lists that walks still hold, or that wait for the next one
    struct Watcher {
        Collector* collector;
        int on;
    };
    std::vector<Watcher> _watchers;
};

class Group::Walk {
public:
    explicit Walk(Members& members) : _members(&members) { ++members.walks; }
    Walk(const Walk&) = delete;
    ~Walk() { --_members->walks; }

    Entity operator*() const { return _members->list[_next]; }
    Walk& operator++() {
        ++_next;
        return *this;
    }
    bool operator==(std::nullptr_t) const { return _next >= _members->list.size(); }

private:
    Members* _members;
    std::size_t _next = 0;
};

inline Group::Walk Group::begin() const { return Walk(*_members); }

// All entities of one part of the game, such as a running level.
class World {
public:
    World(std::string name, unsigned bit);  // the bit that kinds name in their table
    ~World();
    World(const World&) = delete;

    const std::string& Name() const { return _name; }

    Entity Create();
    std::size_t Count() const { return _count; }

    // An equal query gives the same group.
    Group& Select(const Query& query);
    template<class T>
    Group& Select() {
        return Select(All<T>());
    }

    // Components of which a world has one at most are reached on the world itself.
    template<class T>
    Entity EntityOf() const {
        return _unique[static_cast<std::size_t>(NumberOf<T>())];
    }
    template<class T>
    bool Has() const {
        return EntityOf<T>().Alive();
    }
    template<class T>
    const T* Try() const {
        return EntityOf<T>().template Try<T>();
    }
    template<class T>
    const T& Get() const {
        return EntityOf<T>().template Get<T>();
    }
    template<class T, class... A>
    Entity Add(A&&... fields);  // an entity of its own; fails when there is one
    template<class T, class... A>
    void Replace(A&&... fields);
    template<class T>
    void Remove();  // destroys its entity with all it carries
    template<class T>
    void Set(bool present);

    std::string ToText() const;  // every entity with the names of its components

private:
    friend Entity;

    struct Record {
        std::uint32_t generation = 1;
        KindSet kinds;
        std::array<void*, mostKinds> components{};
    };
    // Component objects are used again, once nobody can still be reading them.
    struct Pool {
        std::vector<void*> free;
        void (*destroy)(void*) = nullptr;
    };
    struct Told {
        Group* group;
        enum What { Added, Removed, Updated } what;
    };

    template<class T, class... A>
    void* NewComponent(int kind, A&&... fields);

    Record& RecordOf(Entity entity);
    void Check(int kind) const;
    void Put(Entity entity, int kind, void* component);
    void Take(Entity entity, int kind);
    void Destroy(Entity entity);
    void Retire(int kind, void* component);
    void Tell(const Change& change, std::size_t firstTold);
    void BeginChange() { ++_depth; }
    void EndChange();

    std::string _name;
    unsigned _bit;
    std::uint32_t _id;
    std::vector<std::unique_ptr<Record>> _records;
    std::vector<std::uint32_t> _free;
    std::size_t _count = 0;
    std::vector<std::unique_ptr<Group>> _groups;
    std::array<std::vector<Group*>, mostKinds> _groupsOf;  // that ask for a kind in any way
    std::array<Pool, mostKinds> _pools;
    std::array<Entity, mostKinds> _unique;
    std::vector<std::pair<int, void*>> _retired;
    std::vector<Told> _told;  // what the changes that are being told still have to tell
    int _depth = 0;
};

World* FindWorld(std::uint32_t id);

inline World* Entity::Home() const {
    World* world = FindWorld(_world);
    return world && world->_records[_index]->generation == _generation ? world : nullptr;
}

template<class T>
const T* Entity::Try() const {
    World* world = Home();
    return world ? static_cast<const T*>(
                       world->_records[_index]->components[static_cast<std::size_t>(NumberOf<T>())])
                 : nullptr;
}

template<class T>
bool Entity::Has() const {
    return Try<T>() != nullptr;
}

[[noreturn]] void FailMissing(Entity entity, int kind);
[[noreturn]] void FailPresent(Entity entity, int kind);

template<class T>
const T& Entity::Get() const {
    if (const T* component = Try<T>()) [[likely]] {
        return *component;
    }
    FailMissing(*this, NumberOf<T>());
}

template<class T>
T& Entity::Edit() {
    return const_cast<T&>(Get<T>());
}

template<class T, class... A>
void* World::NewComponent(int kind, A&&... fields) {
    Pool& pool = _pools[static_cast<std::size_t>(kind)];
    if (pool.free.empty()) {
        pool.destroy = [](void* component) { delete static_cast<T*>(component); };
        return new T{std::forward<A>(fields)...};
    }
    T* component = static_cast<T*>(pool.free.back());
    pool.free.pop_back();
    *component = T{std::forward<A>(fields)...};
    return component;
}

template<class T, class... A>
void Entity::Add(A&&... fields) {
    const int kind = NumberOf<T>();
    if (Has<T>()) {
        FailPresent(*this, kind);
    }
    World& world = InWorld();
    world.Check(kind);
    world.Put(*this, kind, world.NewComponent<T>(kind, std::forward<A>(fields)...));
}

template<class T, class... A>
void Entity::Replace(A&&... fields) {
    const int kind = NumberOf<T>();
    World& world = InWorld();
    world.Check(kind);
    world.Put(*this, kind, world.NewComponent<T>(kind, std::forward<A>(fields)...));
}

template<class T>
void Entity::Remove() {
    const int kind = NumberOf<T>();
    if (!Has<T>()) {
        FailMissing(*this, kind);
    }
    InWorld().Take(*this, kind);
}

template<class T>
void Entity::Set(bool present) {
    static_assert(std::is_empty_v<T>, "only a component without fields is a flag");
    if (Has<T>() != present) {
        present ? Add<T>() : Remove<T>();
    }
}

template<class T, class... A>
Entity World::Add(A&&... fields) {
    Entity entity = Create();
    entity.template Add<T>(std::forward<A>(fields)...);
    return entity;
}

template<class T, class... A>
void World::Replace(A&&... fields) {
    if (Entity entity = EntityOf<T>(); entity.Alive()) {
        entity.template Replace<T>(std::forward<A>(fields)...);
    } else {
        Add<T>(std::forward<A>(fields)...);
    }
}

template<class T>
void World::Remove() {
    EntityOf<T>().Destroy();
}

template<class T>
void World::Set(bool present) {
    static_assert(std::is_empty_v<T>, "only a component without fields is a flag");
    if (Has<T>() != present) {
        present ? static_cast<void>(Add<T>()) : Remove<T>();
    }
}
