#pragma once

#include "engine/entity/Group.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

// All entities of one part of the game, such as a running level.
//
//     Entity farm = game.Create();
//     farm.Add<Timer>(0.f, 10.f);
//     for (Entity open : game.Select(All<Opened>().None<Cleanup>())) { ... }
//     game.Replace<SoftCurrency>(sum);
class World {
public:
    World(std::string name, unsigned place);  // the bit that stands for this world in the table of kinds
    ~World();
    World(const World&) = delete;

    const std::string& Name() const { return _name; }

    Entity Create();

    // An equal query gives the same group. Call this in constructors: each call is a search.
    Group& Select(const Query& query);
    template<class T>
    Group& Select() {
        return Select(All<T>());
    }

    // Components that a world has at most once are reached on the world itself.
    template<class T>
    Entity EntityOf() const {
        return OwnerOf(KindOf<T>());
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
        return Expected(KindOf<T>()).template Get<T>();
    }
    template<class T, class... A>
    Entity Add(A&&... fields) {  // an entity of its own; fails when there is one
        ExpectNone(KindOf<T>(), Entity());
        const Entity entity = Create();
        entity.Add<T>(std::forward<A>(fields)...);
        return entity;
    }
    template<class T, class... A>
    void Replace(A&&... fields) {
        if (const Entity entity = EntityOf<T>(); entity.Alive()) {
            entity.Replace<T>(std::forward<A>(fields)...);
        } else {
            Add<T>(std::forward<A>(fields)...);
        }
    }
    template<class T>
    void Remove() {  // destroys its entity with all it carries; fails when there is none
        Expected(KindOf<T>()).Destroy();
    }
    template<class T>
    void Set(bool present) {
        static_assert(std::is_empty_v<T>, "only a component without fields is a flag");
        if (Has<T>() != present) {
            present ? static_cast<void>(Add<T>()) : Remove<T>();
        }
    }

    // A line for each entity, in the order in which they were created: its components with what they hold.
    // For developers, and to compare worlds in tests.
    std::string ToText() const;

private:
    friend Entity;

    // Memory of components, which is reused once nobody can still be reading them.
    struct Pool {
        const ComponentClass* stored = nullptr;
        std::vector<void*> free;
    };
    struct Told {
        Group* group;
        Group::News news;
    };
    struct Retired {
        std::size_t kind;
        void* component;
    };

    Entity OwnerOf(const Kind& kind) const {
        if (!kind.In(_place | oneInWorld)) [[unlikely]] {
            FailPlace(kind);
        }
        return _owners[kind.number];
    }
    Entity Expected(const Kind& kind) const;
    void ExpectNone(const Kind& kind, Entity except) const;
    [[noreturn]] void FailPlace(const Kind& kind) const;

    void* RoomFor(Entity entity, const Kind& kind, const ComponentClass& stored);
    void Exchange(Entity entity, const Kind& kind, void* component);
    void Destroy(Entity entity);
    void Tell(const Change& change, std::size_t firstTold);
    void EndChange();
    void Free(Retired retired);
    std::vector<Entity> Living() const;

    std::string _name;
    unsigned _place;
    std::vector<EntityBody*> _bodies;
    std::vector<EntityBody*> _free;
    std::array<Entity, mostKinds> _owners;  // of the components that a world has at most once
    std::array<Pool, mostKinds> _pools;

    std::vector<std::unique_ptr<Group>> _groups;
    std::array<std::vector<Group*>, mostKinds> _groupsOf;  // whose queries name the kind in any way

    int _depth = 0;                 // of changes within changes, made by listeners
    std::vector<Told> _told;        // what these changes still have to tell
    std::vector<Retired> _retired;  // until the outermost has ended
    std::vector<EntityBody*> _left;
};
