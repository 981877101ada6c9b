#include "engine/entity/Collector.h"

#include "engine/entity/World.h"

#include <algorithm>

Collector::~Collector() { Stop(); }

void Collector::Watch(Group& group, On on) {
    group._watchers.push_back({this, static_cast<int>(on)});
    _watched.push_back(&group);
}

void Collector::Stop() {
    for (Group* group : _watched) {
        std::erase_if(group->_watchers,
                      [this](const Group::Watcher& watcher) { return watcher.collector == this; });
    }
    _watched.clear();
    Take();
}

void Collector::Add(Entity entity) {
    const std::uint64_t id = entity.Id();
    const auto place = static_cast<std::uint32_t>(id);
    if (_marks.size() <= place) {
        _marks.resize(place + 1);
    }
    const std::uint64_t mark = (id >> 32) << 32 | _round;
    if (std::exchange(_marks[place], mark) != mark) {
        _entities.push_back(entity);
    }
}

const std::vector<Entity>& Collector::Take() {
    _taken.clear();
    std::swap(_taken, _entities);
    ++_round;
    return _taken;
}
