#pragma once

#include "engine/entity/Kinds.h"

#include <cstdint>

class World;

// Something in a world, made of components. This is a handle: copy it, keep it. Once the entity or its whole
// world is gone it has nothing, and changing it fails with a sentence.
//
// A change first brings all groups up to date and then tells their listeners, inside the call. Components are
// changed by putting a new one in place of the old, which can be read until the outermost change has ended.
class Entity {
public:
    Entity() = default;

    template<class T>
    bool Has() const;
    template<class T>
    const T* Try() const;  // null when absent
    template<class T>
    const T& Get() const;

    template<class T, class... A>
    void Add(A&&... fields);  // fails when present
    template<class T, class... A>
    void Replace(A&&... fields);  // adds when absent
    template<class T>
    void Remove();
    template<class T>
    void Set(bool present);  // of flags, the components without fields

    // Writes in place and tells nobody: for the few values whose changes nobody may hear.
    template<class T>
    T& Edit();

    void Destroy();
    bool Alive() const { return Home() != nullptr; }
    World& InWorld() const;

    bool operator==(const Entity&) const = default;
    std::uint64_t Id() const { return static_cast<std::uint64_t>(_generation) << 32 | _index; }

private:
    friend World;

    Entity(std::uint32_t world, std::uint32_t index, std::uint32_t generation)
        : _world(world), _index(index), _generation(generation) {}

    World* Home() const;  // null when it is dead

    std::uint32_t _world = 0;
    std::uint32_t _index = 0;
    std::uint32_t _generation = 0;
};
