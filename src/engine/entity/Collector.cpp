#include "engine/entity/Collector.h"

#include "engine/entity/Group.h"

void Collector::Watch(Group& group, On on) {
    group._watchers.push_back({this, on});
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

void Collector::Add(const Entity& entity) {
    const std::size_t place = entity._body->index;
    if (_marks.size() <= place) {
        _marks.resize(place + 1);
    }
    if (std::exchange(_marks[place], entity._serial) != entity._serial) {
        _entities.push_back(entity);
    }
}

const std::vector<Entity>& Collector::Take() {
    _taken.clear();
    std::swap(_taken, _entities);
    for (const Entity entity : _taken) {
        _marks[entity._body->index] = 0;
    }
    return _taken;
}
