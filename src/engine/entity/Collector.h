#pragma once

#include "engine/entity/Entity.h"

#include <vector>

class Group;

// Which changes of a group count. A replaced component counts as both.
enum class On { Added = 1, Removed = 2, Both = 3 };

// Gathers the entities to which something happened, each once, until somebody takes them.
class Collector {
public:
    Collector() = default;
    ~Collector();
    Collector(const Collector&) = delete;

    void Watch(Group& group, On on = On::Added);

    // What was gathered, in its order. It begins anew with the call.
    const std::vector<Entity>& Take();

    void Stop();  // gathers no more, and forgets
    bool Empty() const { return _entities.empty(); }

    void Add(Entity entity);

private:
    std::vector<Group*> _watched;
    std::vector<Entity> _entities;
    std::vector<Entity> _taken;
    std::vector<std::uint64_t> _marks;  // by the entity's place: which one was gathered, and in which round
    std::uint32_t _round = 1;
};
