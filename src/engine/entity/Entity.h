#pragma once

#include "engine/entity/Kinds.h"

#include <new>
#include <type_traits>
#include <utility>

class World;

// The handles to an entity point to its body. Bodies are reused but never freed, so that even a handle from a
// past level can tell that its entity is gone.
struct EntityBody {
    std::uint64_t serial = 0;  // of the entity that lives here, never used twice; 0 when there is none
    World* world = nullptr;
    unsigned place = 0;     // the bit of its world
    std::size_t index = 0;  // among all bodies
    KindSet kinds;
    std::array<void*, mostKinds> components{};
};

// How code that doesn't know a component's class handles its objects.
struct ComponentClass {
    std::size_t size;
    void (*destroy)(void* component) = nullptr;  // null when there is nothing to do
};

template<class T>
constexpr ComponentClass ComponentClassOf() {
    static_assert(alignof(T) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
    ComponentClass made{sizeof(T)};
    if constexpr (!std::is_trivially_destructible_v<T>) {
        made.destroy = [](void* component) { static_cast<T*>(component)->~T(); };
    }
    return made;
}

template<class T>
inline constexpr ComponentClass componentClass = ComponentClassOf<T>();

// Something in a world, made of components, which are plain structs. This is a handle: copy it, keep it. Once
// the entity or its whole world is gone, it has no components, and changing it fails with a sentence.
//
// A change first brings all groups up to date and then tells their listeners, inside the call. Components are
// changed by putting a new one in place of the old, which can be read until the outermost change has ended.
// Never keep a component's address across a change or a wait; keep the entity.
class Entity {
public:
    Entity() = default;

    bool Alive() const { return _body && _body->serial == _serial; }

    template<class T>
    bool Has() const {
        return Try<T>() != nullptr;
    }
    template<class T>
    const T* Try() const {  // null when absent
        return static_cast<const T*>(Find(KindOf<T>()));
    }
    template<class T>
    const T& Get() const {
        const T* component = Try<T>();
        if (!component) [[unlikely]] {
            FailMissing(KindOf<T>());
        }
        return *component;
    }

    template<class... T>
    bool HasNothingBut() const {
        KindSet others = Alive() ? _body->kinds : KindSet();
        (others.Clear(KindOf<T>().number), ...);
        return others.Empty();
    }

    template<class T, class... A>
    void Add(A&&... fields) const {  // fails when present
        if (Has<T>()) [[unlikely]] {
            FailPresent(KindOf<T>());
        }
        Replace<T>(std::forward<A>(fields)...);
    }
    template<class T, class... A>
    void Replace(A&&... fields) const {  // adds when absent
        void* room = RoomFor(KindOf<T>(), componentClass<T>);
        Put(KindOf<T>(), new (room) T{std::forward<A>(fields)...});
    }
    template<class T>
    void Remove() const {  // fails when absent
        Take(KindOf<T>());
    }
    template<class T>
    void Set(bool present) const {
        static_assert(std::is_empty_v<T>, "only a component without fields is a flag");
        if (Has<T>() != present) {
            present ? Add<T>() : Remove<T>();
        }
    }

    // Writes in place and tells nobody: for the few values whose changes no listener should hear.
    template<class T>
    T& Edit() const {
        return const_cast<T&>(Get<T>());
    }

    void Destroy() const;

    bool operator==(const Entity&) const = default;

private:
    friend class Change;
    friend class Collector;
    friend World;

    explicit Entity(EntityBody& body) : _body(&body), _serial(body.serial) {}

    const void* Find(const Kind& kind) const {
        if (!Alive()) {
            return nullptr;
        }
        if (!kind.In(_body->place)) [[unlikely]] {
            FailPlace(kind);
        }
        return _body->components[kind.number];
    }

    World& Home() const;
    void* RoomFor(const Kind& kind, const ComponentClass& stored) const;
    void Put(const Kind& kind, void* component) const;
    void Take(const Kind& kind) const;
    [[noreturn]] void FailMissing(const Kind& kind) const;
    [[noreturn]] void FailPresent(const Kind& kind) const;
    [[noreturn]] void FailPlace(const Kind& kind) const;

    EntityBody* _body = nullptr;
    std::uint64_t _serial = 0;
};
