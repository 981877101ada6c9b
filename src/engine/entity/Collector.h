#pragma once

#include "engine/entity/Entity.h"

#include <vector>

class Group;

// Which changes of a group count. A replaced component counts as both.
enum class On { Added, Removed, Both };

// Gathers the entities to which something happened, each once, until somebody takes them.
class Collector {
public:
    Collector() = default;
    ~Collector() { Stop(); }
    Collector(const Collector&) = delete;

    void Watch(Group& group, On on = On::Added);

    // Returns what was gathered, in order, and begins anew.
    const std::vector<Entity>& Take();

    void Stop();  // gathers no more, and forgets
    bool Empty() const { return _entities.empty(); }

private:
    friend Group;

    void Add(const Entity& entity);

    std::vector<Group*> _watched;
    std::vector<Entity> _entities;
    std::vector<Entity> _taken;
    std::vector<std::uint64_t> _marks;  // which entity was gathered, by the index of its body
};
