#pragma once

#include "engine/core/Expect.h"
#include "engine/core/Signal.h"
#include "engine/entity/Entity.h"

#include <cstddef>
#include <memory>
#include <vector>

class Collector;
enum class On;

// What a group looks for: `All<Opened, BuildingConfig>().None<Cleanup>()`.
class Query {
public:
    template<class... T>
    Query All() const {
        return With<T...>(&Query::_all);
    }
    template<class... T>
    Query Any() const {
        return With<T...>(&Query::_any);
    }
    template<class... T>
    Query None() const {
        return With<T...>(&Query::_none);
    }

    bool Matches(const KindSet& kinds) const {
        return kinds.HoldsAll(_all) && !kinds.HoldsAny(_none) && (_any.Empty() || kinds.HoldsAny(_any));
    }
    bool operator==(const Query&) const = default;

private:
    friend World;

    template<class... T>
    Query With(KindSet Query::*set) const {
        Expect((!KindOf<T>().fullName.empty() && ...), "A query can't be made before main().");
        Query query = *this;
        ((query.*set).Set(KindOf<T>().number), ...);
        return query;
    }

    KindSet _all;
    KindSet _any;
    KindSet _none;
};

template<class... T>
Query All() {
    return Query().All<T...>();
}
template<class... T>
Query Any() {
    return Query().Any<T...>();
}

// A change to an entity, as the listeners of a group hear of it.
class Change {
public:
    const Entity entity;

    // The component as it was before, and as it is now. Null when there is none.
    template<class T>
    const T* Before() const {
        return static_cast<const T*>(At(KindOf<T>(), _before));
    }
    template<class T>
    const T* After() const {
        return _kind ? static_cast<const T*>(At(KindOf<T>(), _after)) : nullptr;
    }

private:
    friend World;

    // Without a kind the whole entity was destroyed.
    explicit Change(Entity changed, const Kind* kind = nullptr, const void* before = nullptr,
                    const void* after = nullptr)
        : entity(changed), _kind(kind), _before(before), _after(after) {}

    const void* At(const Kind& kind, const void* changed) const {
        return &kind == _kind ? changed : entity._body->components[kind.number];
    }

    const Kind* _kind;
    const void* _before;
    const void* _after;
};

// The entities that match a query, in the order in which they came to match it. A walk shows the members as
// they were when it began; those that left or died meanwhile are still visited.
class Group {
public:
    ~Group();
    Group(const Group&) = delete;

    Signal<const Change&> added;
    Signal<const Change&> removed;
    Signal<const Change&> updated;  // after removed and added, when a component was replaced

    std::size_t Size() const { return _members->list.size(); }
    bool Empty() const { return _members->list.empty(); }
    Entity First() const { return Empty() ? Entity() : _members->list.front(); }

    class Walk;
    Walk begin() const;
    std::nullptr_t end() const { return nullptr; }

private:
    friend Collector;
    friend World;

    enum class News { Added, Removed, Updated };
    struct Members {
        std::vector<Entity> list;
        int walks = 0;
    };
    struct Watcher {
        Collector* collector;
        On on;
    };

    Group(const Query& query, std::vector<Entity> members);

    void Join(Entity entity) { Changeable().push_back(entity); }
    void Leave(Entity entity) { std::erase(Changeable(), entity); }
    void Tell(const Change& change, News news) const;
    void Collect(const Entity& entity, On on) const;
    std::vector<Entity>& Changeable();  // leaves the list of a running walk alone

    const Query _query;
    std::unique_ptr<Members> _members;
    std::vector<std::unique_ptr<Members>> _spare;  // held by walks, or waiting for the next one
    std::vector<Watcher> _watchers;
};

class Group::Walk {
public:
    using value_type = Entity;
    using difference_type = std::ptrdiff_t;

    explicit Walk(Members& members) : _members(&members) { ++members.walks; }
    Walk(const Walk& other) : _members(other._members), _next(other._next) { ++_members->walks; }
    Walk& operator=(Walk other) {
        std::swap(_members, other._members);
        std::swap(_next, other._next);
        return *this;
    }
    ~Walk() { --_members->walks; }

    Entity operator*() const { return _members->list[_next]; }
    Walk& operator++() {
        ++_next;
        return *this;
    }
    void operator++(int) { ++_next; }
    bool operator==(std::nullptr_t) const { return _next >= _members->list.size(); }

private:
    Members* _members;
    std::size_t _next = 0;
};

inline Group::Walk Group::begin() const { return Walk(*_members); }
